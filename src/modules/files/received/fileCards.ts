import type { DoctorPatientsListState } from '@/modules/queueTokens/types';
import { availableRedeemables } from '@/modules/wallet/coupons';

import { extraFileCardAttributes } from '../kinds';
import type { EducMaterial, FileRecord, LabResult, ReceivedFile } from '../schemas';
import { getTitle, getTitleHeader, TitleHeaders } from '../titles';

/** A file as its card shows it, with all that came in of it. */
export type FileCardRecord = FileRecord & {
  cloudFileType: 'session' | 'labresults' | 'educ';
  doctorName?: string;
  patientName?: string;
  titleHeader?: string;
  finalDate?: string;
  datereceived?: string;
  /** Whether a screen that lets the patient choose files shows it as out of reach. */
  viewDisabled?: boolean;
  disablePrimaryButton?: boolean;
  /** The cover of a material. */
  uri?: string;
  extraProps?: { pxmaterialtype?: string };
};

export type TokenData = Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>;

/** Whose file it is, as far as the record's details are known. */
function namesOf(token: string | undefined, { data, doctors, patients }: TokenData) {
  const entry = token ? data[token] : undefined;
  if (!entry) return {};
  const doctor = doctors[entry.doctor];
  return { token, doctorName: doctor?.displayname || doctor?.name, patientName: patients[entry.patient]?.displayname };
}

export function receivedCard(token: string, file: ReceivedFile, known: TokenData): FileCardRecord {
  const names = namesOf(token, known);
  const titleHeader = getTitleHeader(file);
  return {
    ...file,
    ...names,
    cloudFileType: 'session',
    titleHeader,
    title: getTitle(titleHeader, names.doctorName),
    finalDate: file.date || file.received,
    coupons: availableRedeemables(file.coupons),
  };
}

export function labResultCard(result: LabResult, known: TokenData): FileCardRecord {
  const { sourcelab, token, resulttype, datereceived } = result;
  const patientName = [result.patient?.firstname, result.patient?.lastname].filter(Boolean).join(' ');
  const card = { ...result, ...extraFileCardAttributes.labresults, finalDate: datereceived };
  if (sourcelab === 'amplify' || sourcelab === 'dirazoruv') {
    const title = (resulttype.length === 1 && resulttype[0]?.name) || 'Home Service';
    return { ...card, patientName, title, titleHeader: title };
  }
  const title = TitleHeaders.__labresults;
  return { ...card, ...(token ? namesOf(token, known) : { patientName }), title, titleHeader: title };
}

export const educCard = (material: EducMaterial, known: TokenData): FileCardRecord => ({
  ...material,
  ...namesOf(material.token, known),
  ...extraFileCardAttributes.educ,
  datereceived: material.dateshared,
  finalDate: material.dateshared,
  uri: material.coverurl,
  extraProps: { pxmaterialtype: material.pxmaterialtype },
});
