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
 * Creates the order for a lab request that the patient sends with the walk-in form. For a doctor's lab request, the
 * patient's data comes from the patient record. Returns `undefined` if this record hasn't been fetched. For an uploaded
 * lab request, the patient's data comes from the form.
 */
export function getDiagnosticsBranchPayload(labRequest: LabRequest, items: WalkInItems) {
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
  // The order repeats the names and the lab request outside the list of patients. There, the endpoint for doctors' lab
  // requests expects `files` instead of `prescriptions`.
  const labRequestField = labRequest.token ? { files: [labRequest.uploadid] } : { prescriptions };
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
  // `labrequests` isn't used here. It is only listed for the compiler's check below.
  const { labrequests, firstname, middlename, lastname, gender, birthdate, ...unlistedItems } = items;
  // The compiler reports an error here if the form has an item that isn't listed above.
  unlistedItems satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

/** Returns the route params with which the order screen shows the new order of a walk-in. */
export const createOrderDetailsParams = (placedOrder: PlacedOrder, token?: string) => ({
  result: placedOrder.result,
  orderid: placedOrder.orderid,
  daterequested: placedOrder.daterequested,
  status: placedOrder.status,
  token,
  selectedToken: token,
  __fromSuccessfulOrder: true,
});
