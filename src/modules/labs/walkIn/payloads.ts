import { store } from '@/core/store/store';
import type { NoFields } from '@/modules/forms/types';
import { variroPartner } from '@/modules/orders/partners/constants';
import type { PlacedOrder } from '@/modules/orders/schemas';

import type { LabRequest } from '../labRequests';
import { createPrescription, formatBirthdate, getNextOkDate, getRecordPatient } from '../orderFields';
import type { WalkInItems } from './items';

const emptyAddress = { city: '', street: '', roomnumber: '' };

const createCommonFields = () => ({
  partnercode: variroPartner,
  mobilenumber: store.getState().Account.details.mobilenumber,
  timeOfAppointment: getNextOkDate(),
});

/** Creates the order for a doctor's lab request, for which the patient fills in no form. */
export function getBlankLabRequestPayload(recordToken: string, uploadid: string) {
  const patient = getRecordPatient(recordToken);
  if (!patient) return undefined;
  return { ...createCommonFields(), ...patient.names, files: [uploadid], address: emptyAddress };
}

export function createWalkInPayload(labRequest: LabRequest, items: WalkInItems) {
  const patient = labRequest.token ? getRecordPatient(labRequest.token) : getEnteredPatient(items);
  if (!patient) return undefined;
  const { names, gender = null, birthday } = patient;
  const prescriptions = [createPrescription(labRequest)];
  const isDoctorRequest = Boolean(labRequest.token);
  // The order contains an entry for each patient, which repeats some fields of the order. A walk-in is for one patient.
  const patientEntry = {
    ...names,
    gender,
    ids: [],
    birthdate: formatBirthdate(birthday),
    prescriptions,
    // A walk-in has no tests from the catalogue.
    orderData: [],
  };
  return {
    ...createCommonFields(),
    ...names,
    address: { ...emptyAddress, buildingname: '' },
    ids: [],
    // The endpoint for doctors' lab requests reads `files` instead of `prescriptions`.
    ...(isDoctorRequest ? { files: [labRequest.uploadid] } : { prescriptions }),
    orderData: [patientEntry],
  };
}

function getEnteredPatient(items: WalkInItems) {
  const { firstname, middlename, lastname, gender, birthdate, labrequests: unusedRequests, ...unlistedItems } = items;
  // Causes a type error if a new item of the form isn't listed above.
  unlistedItems satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

export const createOrderDetailsParams = (placedOrder: PlacedOrder, token?: string) => ({
  result: placedOrder.result,
  orderid: placedOrder.orderid,
  daterequested: placedOrder.daterequested,
  status: placedOrder.status,
  token,
  selectedToken: token,
  __fromSuccessfulOrder: true,
});
