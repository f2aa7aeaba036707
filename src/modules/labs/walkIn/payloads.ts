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
  const patientFields = {
    ...names,
    gender,
    ids: [],
    birthdate: formatBirthdate(birthday),
    prescriptions,
    orderData: [],
  };
  const isDoctorRequest = Boolean(labRequest.token);
  const orderFields = {
    ...createCommonFields(),
    ...names,
    address: { ...emptyAddress, buildingname: '' },
    ids: [],
    // The lab request is here a second time, in a field that depends on the endpoint.
    ...(isDoctorRequest ? { files: [labRequest.uploadid] } : { prescriptions }),
  };
  return { ...orderFields, orderData: [patientFields] };
}

function getEnteredPatient(items: WalkInItems) {
  const { labrequests, firstname, middlename, lastname, gender, birthdate, ...unlistedItems } = items;
  // Causes a type error if a new item of the form isn't listed above.
  unlistedItems satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

/** Returns the route params of the order screen, which opens after the patient has placed the order. */
export const createOrderDetailsParams = (placedOrder: PlacedOrder, token?: string) => ({
  result: placedOrder.result,
  orderid: placedOrder.orderid,
  daterequested: placedOrder.daterequested,
  status: placedOrder.status,
  token,
  selectedToken: token,
  __fromSuccessfulOrder: true,
});
