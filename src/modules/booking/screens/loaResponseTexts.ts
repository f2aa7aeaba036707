import { BookAppointmentResults__HMO, LOAResponseTypes, LOAVerifyResults } from '@/modules/appointments/resultCodes';
import { Language, type TextID } from '@/texts/Language';

import type { LOAResponseParams } from '../routeNames';

/**
 * `subtitleStrings` replace the placeholders in the subtitle. By default, the insurer's name replaces each placeholder.
 */
type ResponseTexts = { title: TextID; subtitle: TextID; subtitleStrings?: string[] };
type TextsByResult = Record<number, ResponseTexts>;

type Insurer = { name: string; loaresponseduration?: string; maxappointmentdays?: number };

/** Returns the texts for the insurer's response to a letter of authorisation (LOA). */
export function getLOAResponseTexts(params: LOAResponseParams, insurer: Insurer) {
  const { type, response: resultCode } = params;
  const insurerName = insurer.name;
  const textsByResult =
    type === LOAResponseTypes.loarequest ? getRequestTexts(params, insurer) : getVerificationTexts(params, insurer);
  const texts = textsByResult[resultCode];
  if (!texts) {
    const subtitle = `Sorry we have encountered an unknown error. Please try again.\n\nStatus code: ${resultCode}`;
    return { title: 'Unknown Error Encountered', subtitle };
  }
  // A subtitle can contain the insurer's name twice.
  const { title, subtitle, subtitleStrings = [insurerName, insurerName] } = texts;
  return {
    title: Language.get(title, { strings: [insurerName] }),
    subtitle: Language.get(subtitle, { strings: subtitleStrings }),
  };
}

const isOnline = ({ data }: LOAResponseParams) => data.selectedConsultationType === 'virtualconsult';
const formatResponseTime = ({ loaresponseduration = 'a few' }: Insurer) => `${loaresponseduration} hrs`;

function getRequestTexts(params: LOAResponseParams, insurer: Insurer): TextsByResult {
  const { name: insurerName, maxappointmentdays = 'few' } = insurer;
  const pendingStrings = [formatResponseTime(insurer), insurerName, params.loacode || 'UNKNOWN'];
  const dateRangeStrings = [`${maxappointmentdays} days`, insurerName];
  const Results = BookAppointmentResults__HMO;
  return {
    [Results.HMO__PENDING]: { title: 'txt1082', subtitle: 'txt1083', subtitleStrings: pendingStrings },
    [Results.HMO__INVALID_MEMID]: { title: 'txt1077', subtitle: 'txt1078' },
    [Results.HMO__LOA_REJECTION]: { title: 'txt1087', subtitle: 'txt1091' },
    [Results.HMO__LOA_REQUEST_FAILED]: { title: 'txt1108', subtitle: 'txt1131' },
    [Results.HMO__INVALID_LOA]: { title: 'txt1108', subtitle: 'txt1131' },
    [Results.HMO__DOCTOR_NOT_ACCREDITED]: getNotAccreditedTexts(params),
    [Results.HMO__DATE_NOT_IN_RANGE]: { title: 'txt1130', subtitle: 'txt1129', subtitleStrings: dateRangeStrings },
  };
}

function getVerificationTexts(params: LOAResponseParams, insurer: Insurer): TextsByResult {
  const pendingStrings = [formatResponseTime(insurer), insurer.name];
  const typeMismatchTexts: ResponseTexts = isOnline(params)
    ? { title: 'txt1098', subtitle: 'txt1099' }
    : { title: 'txt1124', subtitle: 'txt1125' };
  return {
    [LOAVerifyResults.PENDING]: { title: 'txt1082', subtitle: 'txt1134', subtitleStrings: pendingStrings },
    [LOAVerifyResults.INVALID_DOCTOR]: { title: 'txt1100', subtitle: 'txt1102' },
    [LOAVerifyResults.INVALID_MEMID]: { title: 'txt1100', subtitle: 'txt1101' },
    [LOAVerifyResults.CONSULT_TYPE_MISMATCH]: typeMismatchTexts,
    [LOAVerifyResults.INVALID_DATE_RANGE]: { title: 'txt1103', subtitle: 'txt1104' },
    [LOAVerifyResults.FAILED]: { title: 'txt1092', subtitle: 'txt1093' },
    [LOAVerifyResults.NOT_APPROVED]: { title: 'txt1092', subtitle: 'txt1093' },
    [LOAVerifyResults.NO_RECORD]: { title: 'txt1094', subtitle: 'txt1095' },
    [LOAVerifyResults.DOCTOR_NOT_ACCREDITED]: getNotAccreditedTexts(params),
  };
}

const getNotAccreditedTexts = (params: LOAResponseParams): ResponseTexts => ({
  title: 'txt1096',
  subtitle: isOnline(params) ? 'txt1109' : 'txt1132',
});
