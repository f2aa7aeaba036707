import { BookAppointmentResults__HMO, LOAResponseTypes, LOAVerifyResults } from '@/modules/appointments/resultCodes';
import { Language, type TextID } from '@/texts/Language';

import type { InsurerResponseParams } from '../routeNames';

/**
 * `placeholderValues` replace the placeholders in the subtitle. By default, the insurer's name replaces each
 * placeholder.
 */
type ResponseTexts = { titleID: TextID; subtitleID: TextID; placeholderValues?: string[] };
type TextsByResult = Record<number, ResponseTexts>;

type Insurer = { name: string; loaresponseduration?: string; maxappointmentdays?: number };

/**
 * Returns the texts for the insurer's response. The insurer was asked either to issue a letter of authorisation (LOA),
 * or to verify the patient's LOA.
 */
export function getLOAResponseTexts(params: InsurerResponseParams, insurer: Insurer) {
  const { type, response: resultCode } = params;
  const insurerName = insurer.name;
  const textsByResult =
    type === LOAResponseTypes.loarequest
      ? getTextsByLOARequestResult(params, insurer)
      : getTextsByLOAVerificationResult(params, insurer);
  const texts = textsByResult[resultCode];
  if (!texts) {
    const subtitle = `Sorry we have encountered an unknown error. Please try again.\n\nStatus code: ${resultCode}`;
    return { title: 'Unknown Error Encountered', subtitle };
  }
  // A subtitle can contain the insurer's name twice.
  const { titleID, subtitleID, placeholderValues = [insurerName, insurerName] } = texts;
  return {
    title: Language.get(titleID, { strings: [insurerName] }),
    subtitle: Language.get(subtitleID, { strings: placeholderValues }),
  };
}

const isOnline = ({ data }: InsurerResponseParams) => data.selectedConsultationType === 'virtualconsult';
const formatResponseTime = ({ loaresponseduration = 'a few' }: Insurer) => `${loaresponseduration} hrs`;

function getTextsByLOARequestResult(params: InsurerResponseParams, insurer: Insurer): TextsByResult {
  const { name: insurerName, maxappointmentdays = 'few' } = insurer;
  const { loacode: referenceNumber } = params;
  const pendingTexts: ResponseTexts = {
    titleID: 'txt1082',
    subtitleID: 'txt1083',
    placeholderValues: [formatResponseTime(insurer), insurerName, referenceNumber || 'UNKNOWN'],
  };
  const dateRangeTexts: ResponseTexts = {
    titleID: 'txt1130',
    subtitleID: 'txt1129',
    placeholderValues: [`${maxappointmentdays} days`, insurerName],
  };
  const Results = BookAppointmentResults__HMO;
  return {
    [Results.HMO__PENDING]: pendingTexts,
    [Results.HMO__INVALID_MEMID]: { titleID: 'txt1077', subtitleID: 'txt1078' },
    [Results.HMO__LOA_REJECTION]: { titleID: 'txt1087', subtitleID: 'txt1091' },
    [Results.HMO__LOA_REQUEST_FAILED]: { titleID: 'txt1108', subtitleID: 'txt1131' },
    [Results.HMO__INVALID_LOA]: { titleID: 'txt1108', subtitleID: 'txt1131' },
    [Results.HMO__DOCTOR_NOT_ACCREDITED]: getNotAccreditedTexts(params),
    [Results.HMO__DATE_NOT_IN_RANGE]: dateRangeTexts,
  };
}

function getTextsByLOAVerificationResult(params: InsurerResponseParams, insurer: Insurer): TextsByResult {
  const pendingTexts: ResponseTexts = {
    titleID: 'txt1082',
    subtitleID: 'txt1134',
    placeholderValues: [formatResponseTime(insurer), insurer.name],
  };
  const typeMismatchTexts: ResponseTexts = isOnline(params)
    ? { titleID: 'txt1098', subtitleID: 'txt1099' }
    : { titleID: 'txt1124', subtitleID: 'txt1125' };
  return {
    [LOAVerifyResults.PENDING]: pendingTexts,
    [LOAVerifyResults.INVALID_DOCTOR]: { titleID: 'txt1100', subtitleID: 'txt1102' },
    [LOAVerifyResults.INVALID_MEMID]: { titleID: 'txt1100', subtitleID: 'txt1101' },
    [LOAVerifyResults.CONSULT_TYPE_MISMATCH]: typeMismatchTexts,
    [LOAVerifyResults.INVALID_DATE_RANGE]: { titleID: 'txt1103', subtitleID: 'txt1104' },
    [LOAVerifyResults.FAILED]: { titleID: 'txt1092', subtitleID: 'txt1093' },
    [LOAVerifyResults.NOT_APPROVED]: { titleID: 'txt1092', subtitleID: 'txt1093' },
    [LOAVerifyResults.NO_RECORD]: { titleID: 'txt1094', subtitleID: 'txt1095' },
    [LOAVerifyResults.DOCTOR_NOT_ACCREDITED]: getNotAccreditedTexts(params),
  };
}

const getNotAccreditedTexts = (params: InsurerResponseParams): ResponseTexts => ({
  titleID: 'txt1096',
  subtitleID: isOnline(params) ? 'txt1109' : 'txt1132',
});
