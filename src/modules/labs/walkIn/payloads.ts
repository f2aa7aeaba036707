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

/**
 * Creates the order for a doctor's lab request that the patient sends without a form. `recordToken` identifies the
 * patient's record at this doctor. Returns `undefined` if the patient's data hasn't been fetched.
 */
export function getBlankLabRequestPayload(recordToken: string, uploadid: string) {
  const patient = getRecordPatient(recordToken);
  if (!patient) return undefined;
  return { ...createCommonFields(), ...patient.names, files: [uploadid], address: emptyAddress };
}

/**
 * Creates the order for a lab request from the walk-in form. Returns `undefined` if the patient record of a doctor's
 * lab request hasn't been fetched.
 */
export function createWalkInPayload(labRequest: LabRequest, items: WalkInItems) {
  const patient = labRequest.token ? getRecordPatient(labRequest.token) : getEnteredPatient(items);
  if (!patient) return undefined;
  const { names, gender = null, birthday } = patient;
  const prescriptions = [createPrescription(labRequest)];
  // An order contains a list of patients. A walk-in has one patient, without any tests from the catalogue.
  const patientOrder = {
    ...names,
    gender,
    ids: [],
    birthdate: formatBirthdate(birthday),
    prescriptions,
    orderData: [],
  };
  // The order contains the lab request twice: in `orderData`, and in a field whose name depends on the endpoint.
  const isDoctorRequest = Boolean(labRequest.token);
  const labRequestField = isDoctorRequest ? { files: [labRequest.uploadid] } : { prescriptions };
  return {
    ...createCommonFields(),
    ...names,
    address: { ...emptyAddress, buildingname: '' },
    ids: [],
    ...labRequestField,
    orderData: [patientOrder],
  };
}

function getEnteredPatient(items: WalkInItems) {
  // List all items of the form, even unused ones. The compiler then reports a new item that is missing here.
  const { labrequests, firstname, middlename, lastname, gender, birthdate, ...unlistedItems } = items;
  unlistedItems satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

/** Returns the route params with which the order screen opens, after the patient has placed an order for a walk-in. */
export const createOrderDetailsParams = (placedOrder: PlacedOrder, token?: string) => ({
  result: placedOrder.result,
  orderid: placedOrder.orderid,
  daterequested: placedOrder.daterequested,
  status: placedOrder.status,
  token,
  selectedToken: token,
  __fromSuccessfulOrder: true,
});
