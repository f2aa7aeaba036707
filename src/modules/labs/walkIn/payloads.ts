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
 * Creates the order for a doctor's lab request that the patient sends without a form. `token` identifies the patient's
 * record at this doctor. Returns `undefined` if the patient's data hasn't been fetched.
 */
export function getBlankLabRequestPayload(token: string, uploadid: string) {
  const patient = getRecordPatient(token);
  if (!patient) return undefined;
  return { ...createCommonFields(), ...patient.names, files: [uploadid], address: emptyAddress };
}

/**
 * Creates the order from the form. A doctor's lab request is for the patient of the patient record. An uploaded lab
 * request is for the patient whose data was entered in the form. Returns `undefined` if the data of the patient record
 * hasn't been fetched.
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
  // Doctors' lab requests are sent to a separate endpoint, with `files` instead of `prescriptions`.
  const labRequestField = labRequest.token ? { files: [labRequest.uploadid] } : { prescriptions };
  // The patient's names and lab request are also sent outside the list of patients.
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
  const { labrequests, firstname, middlename, lastname, gender, birthdate, ...unsentItems } = items;
  // The compiler reports an error here if a new form item is missing above. `getDiagnosticsBranchPayload` adds the lab
  // request to the order.
  unsentItems satisfies NoFields;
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
