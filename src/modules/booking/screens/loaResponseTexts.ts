import {
  LOAResponseTypes,
  BookAppointmentResults__HMO as Request,
  LOAVerifyResults as Verify,
} from '@/modules/appointments/resultCodes';
import { Language, type TextID } from '@/texts/Language';

import type { LOAResponseParams } from '../routeNames';

type Texts = Record<number, [title: TextID, subtitle: TextID, strings?: string[]]>;

type Insurer = { name: string; loaresponseduration?: string; maxappointmentdays?: number };

/** What the insurer's answer means, in its name. */
export function loaResponseTexts({ type, response, loacode, data }: LOAResponseParams, insurer: Insurer) {
  const { name, loaresponseduration = 'a few', maxappointmentdays = 'few' } = insurer;
  const online = data.selectedConsultationType === 'virtualconsult';
  const duration = `${loaresponseduration} hrs`;
  const notAccredited: Texts[number] = ['txt1096', online ? 'txt1109' : 'txt1132'];

  const ofRequest: Texts = {
    [Request.HMO__PENDING]: ['txt1082', 'txt1083', [duration, name, loacode || 'UNKNOWN']],
    [Request.HMO__INVALID_MEMID]: ['txt1077', 'txt1078'],
    [Request.HMO__LOA_REJECTION]: ['txt1087', 'txt1091'],
    [Request.HMO__LOA_REQUEST_FAILED]: ['txt1108', 'txt1131'],
    [Request.HMO__INVALID_LOA]: ['txt1108', 'txt1131'],
    [Request.HMO__DOCTOR_NOT_ACCREDITED]: notAccredited,
    [Request.HMO__DATE_NOT_IN_RANGE]: ['txt1130', 'txt1129', [`${maxappointmentdays} days`, name]],
  };
  const ofVerification: Texts = {
    [Verify.PENDING]: ['txt1082', 'txt1134', [duration, name]],
    [Verify.INVALID_DOCTOR]: ['txt1100', 'txt1102'],
    [Verify.INVALID_MEMID]: ['txt1100', 'txt1101'],
    [Verify.CONSULT_TYPE_MISMATCH]: online ? ['txt1098', 'txt1099'] : ['txt1124', 'txt1125'],
    [Verify.INVALID_DATE_RANGE]: ['txt1103', 'txt1104'],
    [Verify.FAILED]: ['txt1092', 'txt1093'],
    [Verify.NOT_APPROVED]: ['txt1092', 'txt1093'],
    [Verify.NO_RECORD]: ['txt1094', 'txt1095'],
    [Verify.DOCTOR_NOT_ACCREDITED]: notAccredited,
  };

  const found = (type === LOAResponseTypes.loarequest ? ofRequest : ofVerification)[response];
  if (!found) {
    const subtitle = `Sorry we have encountered an unknown error. Please try again.\n\nStatus code: ${response}`;
    return { title: 'Unknown Error Encountered', subtitle };
  }
  const [title, subtitle, strings = [name, name]] = found;
  return { title: Language.get(title, { strings: [name] }), subtitle: Language.get(subtitle, { strings }) };
}
