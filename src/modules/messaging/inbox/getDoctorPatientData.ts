import type { RootState } from '@/core/store/rootReducer';
import { namesCombinerArgs } from '@/core/text';
import type { Appointment } from '@/modules/appointments/types';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { isAnnouncementChat } from '../channels';

/**
 * Selects the doctors and patients of the account. The fields that end in "Save" contain data of an older app version.
 */
export const selectDoctorsAndPatients = ({ DoctorPatientsList: { data, doctors, patients }, System }: RootState) => {
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  return { data, doctors, patients, tokenDataSave, doctorsSave, patientsSave };
};

type StoredDoctorsAndPatients = ReturnType<typeof selectDoctorsAndPatients>;
type InboxItemFields = Omit<Appointment, 'status'> & { orderid?: string };

export type ItemPeople = { toRender: boolean; doctorData?: AnyPerson; patientData?: AnyPerson };

/**
 * Returns the doctor and the patient of a chat or bill. `toRender` is false if the item belongs to a patient record,
 * but its doctor or patient isn't known yet.
 */
export function getDoctorPatientData(
  item: InboxItemFields,
  storedDoctorsAndPatients: StoredDoctorsAndPatients,
): ItemPeople {
  const { token = '', requestid, orderid } = item;
  if (requestid) return { toRender: true, ...getDoctorAndPatientOfRequest(item) };

  const { data: tokenData, tokenDataSave, doctors, doctorsSave, patients, patientsSave } = storedDoctorsAndPatients;
  const personKeys = tokenData[token] ?? tokenDataSave[token];
  const findDoctor = (key: string) => doctors[key] ?? (doctorsSave[key] as AnyPerson | undefined);
  const findPatient = (key: string) => patients[key] ?? (patientsSave[key] as AnyPerson | undefined);
  const doctorData = personKeys && findDoctor(personKeys.doctor);
  const patientData = personKeys && findPatient(personKeys.patient);
  const canRenderWithoutDoctorAndPatient = isAnnouncementChat(token) || Boolean(orderid);
  const hasDoctorAndPatient = Boolean(doctorData && patientData);
  return { toRender: canRenderWithoutDoctorAndPatient || hasDoctorAndPatient, doctorData, patientData };
}

function getDoctorAndPatientOfRequest(request: InboxItemFields) {
  const { requesttoken, firstname, middlename, lastname } = request;
  const { usertag: doctorId, doctorname, profile_url: doctorPicture } = request;
  const patientData = {
    // A new patient has no other id yet.
    id: requesttoken,
    name: namesCombinerArgs(firstname, middlename, lastname),
    firstname,
    lastname,
  };
  const doctorData = { id: doctorId, name: doctorname, avatar: doctorPicture };
  return { doctorData, patientData };
}
