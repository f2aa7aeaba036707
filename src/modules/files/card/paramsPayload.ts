import type { ViewerParams } from '@/modules/viewers/types';

import { extensionExtractor } from '../extensions';
import type { FileCardRecord } from '../received/fileCards';
import { getTitle, getTitleHeader } from '../titles';

/** A file, with additional fields from the screen that lists it. */
export type FileSource = Partial<Omit<FileCardRecord, 'cloudFileType' | 'extraProps'>> & {
  cloudFileType?: string;
  selectedToken?: string;
  hidePatientName?: boolean;
  timeOfAppointment?: string;
  selectedBranch?: unknown;
  /** The route name of the screen that lists the file. */
  source?: string;
  primaryButtonText?: string;
  /** Additional route params that `paramsPayload` adds to its result. */
  extraProps?: object;
};

/** Creates the route params with which a viewer or an order screen opens the file. */
export function paramsPayload(file: FileSource): ViewerParams {
  const { doctorName, titleHeader } = file;
  const titleWithDoctor = titleHeader && doctorName ? getTitle(titleHeader, doctorName) : '';
  return {
    uploadid: file.uploadid,
    pagetype: file.pagetype,
    customform: file.customform,
    channelid: file.channelid,
    docid: file.docid,
    coupons: file.coupons,
    received: file.received,
    finalDate: file.finalDate,
    orderid: file.orderid,
    doctorName,
    patientName: file.patientName,
    hidePatientName: file.hidePatientName,
    source: file.source,
    url: '',
    sender: file.sender || 'doctor',
    token: file.token || file.selectedToken,
    endorsementDetails: {
      partnercode: file.partnercode,
      endorsementid: file.endorsementid,
      timeOfAppointment: file.timeOfAppointment,
      selectedBranch: file.selectedBranch,
    },
    __viewerSource: file.source,
    buttonText: file.primaryButtonText,
    title: titleWithDoctor || file.title || titleHeader || '',
    extension: extensionExtractor(file.uploadid),
    titleHeader: titleHeader || getTitleHeader(file),
    cloudFileType: file.cloudFileType || 'session',
    ...file.extraProps,
  };
}
