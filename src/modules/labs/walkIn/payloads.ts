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
  // A walk-in has no tests from the catalogue.
  const catalogTests: never[] = [];
  // An order can be for several patients, but a walk-in is always for one. The order repeats the data of this patient.
  const patients = [
    { ...names, gender, ids: [], birthdate: formatBirthdate(birthday), prescriptions, orderData: catalogTests },
  ];
  return {
    ...createCommonFields(),
    ...names,
    address: { ...emptyAddress, buildingname: '' },
    ids: [],
    // The endpoint for doctors' lab requests reads `files` instead of `prescriptions`.
    ...(isDoctorRequest ? { files: [labRequest.uploadid] } : { prescriptions }),
    orderData: patients,
  };
}

function getEnteredPatient(items: WalkInItems) {
  // List every item of the form here, even an unused one. For an unlisted item, `satisfies` causes a type error.
  const { firstname, middlename, lastname, gender, birthdate, labrequests, ...unlistedItems } = items;
  unlistedItems satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

export const createOrderDetailsParams = (placedOrder: PlacedOrder, recordToken?: string) => ({
  result: placedOrder.result,
  orderid: placedOrder.orderid,
  daterequested: placedOrder.daterequested,
  status: placedOrder.status,
  // `token` is a field of the order. The screen uses `selectedToken` to find the patient record.
  token: recordToken,
  selectedToken: recordToken,
  __fromSuccessfulOrder: true,
});
