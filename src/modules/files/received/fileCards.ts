import type { DoctorPatientsListState } from '@/modules/queueTokens/types';
import { availableRedeemables } from '@/modules/wallet/programmeCoupons';

import { extraFileCardAttributes } from '../kinds';
import type { EducMaterial, FileRecord, LabResult, ReceivedFile } from '../schemas';
import { getTitle, getTitleHeader, TitleHeaders } from '../titles';

export type FileCardRecord = FileRecord & {
  cloudFileType: 'session' | 'labresults' | 'educ';
  doctorName?: string;
  patientName?: string;
  titleHeader?: string;
  finalDate?: string;
  datereceived?: string;
  viewDisabled?: boolean;
  disablePrimaryButton?: boolean;
  /** The cover image of an educational material. */
  uri?: string;
  extraProps?: { pxmaterialtype?: string };
};

export type DoctorsAndPatients = Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>;

function getPatientRecordFields(recordToken: string | undefined, doctorsAndPatients: DoctorsAndPatients) {
  const { data: detailsByToken, doctors, patients } = doctorsAndPatients;
  const recordDetails = recordToken ? detailsByToken[recordToken] : undefined;
  if (!recordDetails) return {};
  const doctor = doctors[recordDetails.doctor];
  const patient = patients[recordDetails.patient];
  return {
    token: recordToken,
    doctorName: doctor?.displayname || doctor?.name,
    patientName: patient?.displayname,
  };
}

export function createReceivedFileCard(
  recordToken: string,
  file: ReceivedFile,
  doctorsAndPatients: DoctorsAndPatients,
): FileCardRecord {
  const recordFields = getPatientRecordFields(recordToken, doctorsAndPatients);
  const titleHeader = getTitleHeader(file);
  return {
    ...file,
    ...recordFields,
    cloudFileType: 'session',
    titleHeader,
    title: getTitle(titleHeader, recordFields.doctorName),
    finalDate: file.date || file.received,
    coupons: availableRedeemables(file.coupons),
  };
}

/** Laboratories that do the tests at the patient's home. */
const homeServiceLabs = ['amplify', 'dirazoruv'];

export function createLabResultCard(labResult: LabResult, doctorsAndPatients: DoctorsAndPatients): FileCardRecord {
  const { sourcelab = '', token: recordToken, datereceived, patient } = labResult;
  const card = { ...labResult, ...extraFileCardAttributes.labresults, finalDate: datereceived };
  const patientName = [patient?.firstname, patient?.lastname].filter(Boolean).join(' ');
  if (homeServiceLabs.includes(sourcelab)) {
    const homeServiceTitle = getHomeServiceTitle(labResult);
    return { ...card, title: homeServiceTitle, titleHeader: homeServiceTitle, patientName };
  }
  const title = TitleHeaders.__labresults;
  const recordFields = recordToken ? getPatientRecordFields(recordToken, doctorsAndPatients) : { patientName };
  return { ...card, title, titleHeader: title, ...recordFields };
}

function getHomeServiceTitle({ resulttype: tests }: LabResult): string {
  const singleTestName = tests.length === 1 ? tests[0]?.name : undefined;
  return singleTestName || 'Home Service';
}

export function createMaterialCard(material: EducMaterial, doctorsAndPatients: DoctorsAndPatients): FileCardRecord {
  const { token: recordToken, dateshared, coverurl, pxmaterialtype: materialType } = material;
  return {
    ...material,
    ...getPatientRecordFields(recordToken, doctorsAndPatients),
    ...extraFileCardAttributes.educ,
    datereceived: dateshared,
    finalDate: dateshared,
    uri: coverurl,
    extraProps: { pxmaterialtype: materialType },
  };
}
