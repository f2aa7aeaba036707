import type { RootState } from '@/core/store/rootReducer';
import { namesCombinerArgs } from '@/core/text';
import type { Appointment } from '@/modules/appointments/types';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { isRawChannel } from '../channels';

/** The patient records with their people: as they are known now, and as an older version of the app left them. */
export const selectDoctorsAndPatients = ({ DoctorPatientsList: { data, doctors, patients }, System }: RootState) => {
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  return { data, doctors, patients, tokenDataSave, doctorsSave, patientsSave };
};

type Item = Omit<Appointment, 'status'> & { orderid?: string };

export type ItemPeople = { toRender: boolean; doctorData?: AnyPerson; patientData?: AnyPerson };

/** Whom a conversation or a bill concerns. One of a patient record is drawn only once both are known. */
export function getDoctorPatientData(item: Item, known: ReturnType<typeof selectDoctorsAndPatients>): ItemPeople {
  const { token = '', requestid, orderid } = item;
  if (requestid) {
    const { requesttoken: id, firstname, middlename, lastname } = item;
    const patientData = { id, name: namesCombinerArgs(firstname, middlename, lastname), firstname, lastname };
    const doctorData = { id: item.usertag, name: item.doctorname, avatar: item.profile_url };
    return { toRender: true, doctorData, patientData };
  }
  const entry = known.data[token] ?? known.tokenDataSave[token];
  const doctorData =
    entry && (known.doctors[entry.doctor] ?? (known.doctorsSave[entry.doctor] as AnyPerson | undefined));
  const patientData =
    entry && (known.patients[entry.patient] ?? (known.patientsSave[entry.patient] as AnyPerson | undefined));
  return { toRender: isRawChannel(token) || Boolean(orderid || (doctorData && patientData)), doctorData, patientData };
}
