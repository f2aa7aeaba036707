import { store } from '@/core/store/store';
import type { NoFields } from '@/modules/forms/types';
import { variroPartner } from '@/modules/orders/partners/constants';
import type { PlacedOrder } from '@/modules/orders/schemas';

import type { LabRequest } from '../labRequests';
import {
  createLabRequestPayload,
  formatBirthdate,
  getNextOkDate,
  getRecordPatient,
  type LabOrderPrescription,
} from '../orderFields';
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
  const prescriptions = [createLabRequestPayload(labRequest)];
  const isDoctorRequest = Boolean(labRequest.token);
  return {
    ...createCommonFields(),
    ...patient.names,
    address: { ...emptyAddress, buildingname: '' },
    ids: [],
    // The endpoint for doctors' lab requests reads `files` instead of `prescriptions`.
    ...(isDoctorRequest ? { files: [labRequest.uploadid] } : { prescriptions }),
    // Other orders can be for several patients. A walk-in is always for one.
    orderData: [createPatientOrder(patient, prescriptions)],
  };
}

type Patient = NonNullable<ReturnType<typeof getRecordPatient | typeof getEnteredPatient>>;

function createPatientOrder({ names, gender = null, birthday }: Patient, prescriptions: LabOrderPrescription[]) {
  // The walk-in form has no fields for tests and discount IDs.
  const selectedTests: never[] = [];
  const discountIDPictures: never[] = [];
  return {
    ...names,
    gender,
    ids: discountIDPictures,
    birthdate: formatBirthdate(birthday),
    prescriptions,
    orderData: selectedTests,
  };
}

function getEnteredPatient(items: WalkInItems) {
  // `labrequests` is unused here, because `createWalkInPayload` adds the lab request.
  const { firstname, middlename, lastname, gender, birthdate, labrequests, ...unlistedItems } = items;
  // Causes a type error if a new item of the form isn't listed above, so that nobody forgets to send it.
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
  // An order with a `token` contains a doctor's lab request. The screen finds the patient by `selectedToken`.
  token: recordToken,
  selectedToken: recordToken,
  __fromSuccessfulOrder: true,
});
