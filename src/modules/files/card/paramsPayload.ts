import type { ViewerParams } from '@/modules/viewers/types';

import { extensionExtractor } from '../extensions';
import type { FileCardRecord } from '../received/fileCards';
import { getTitle, getTitleHeader } from '../titles';

/** A file, and what the screen that lists it adds. */
export type FileSource = Partial<Omit<FileCardRecord, 'cloudFileType' | 'extraProps'>> & {
  cloudFileType?: string;
  selectedToken?: string;
  hidePatientName?: boolean;
  timeOfAppointment?: string;
  selectedBranch?: unknown;
  /** The route of that screen. */
  source?: string;
  primaryButtonText?: string;
  /** Laid over all other parameters. */
  extraProps?: object;
};

/** What a viewer, or a flow behind a card's button, is told of a file. */
export function paramsPayload(file: FileSource): ViewerParams {
  const { uploadid, pagetype, customform, channelid, docid, coupons, received, finalDate, orderid } = file;
  const { doctorName, patientName, hidePatientName, titleHeader, source } = file;
  const { partnercode, endorsementid, timeOfAppointment, selectedBranch } = file;
  return {
    ...{ uploadid, pagetype, customform, channelid, docid, coupons, received, finalDate, orderid },
    ...{ doctorName, patientName, hidePatientName, source },
    url: '',
    sender: file.sender || 'doctor',
    token: file.token || file.selectedToken,
    endorsementDetails: { partnercode, endorsementid, timeOfAppointment, selectedBranch },
    __viewerSource: source,
    buttonText: file.primaryButtonText,
    title: titleHeader && doctorName ? getTitle(titleHeader, doctorName) : file.title || titleHeader || '',
    extension: extensionExtractor(uploadid),
    titleHeader: titleHeader || getTitleHeader(file),
    cloudFileType: file.cloudFileType || 'session',
    ...file.extraProps,
  };
}
