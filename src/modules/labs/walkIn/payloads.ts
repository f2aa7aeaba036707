import { store } from '@/core/store/store';
import type { NoFields } from '@/modules/forms/types';
import { variroPartner } from '@/modules/orders/partners/constants';
import type { PlacedOrder } from '@/modules/orders/schemas';

import type { LabRequestRecord } from '../labRequests';
import { birthdateOf, getNextOkDate, patientOf, prescriptionOf } from '../orderBodies';
import type { WalkInItems } from './items';

const noAddress = { city: '', street: '', roomnumber: '' };

const walkIn = () => ({
  partnercode: variroPartner,
  mobilenumber: store.getState().Account.details.mobilenumber,
  timeOfAppointment: getNextOkDate(),
});

/** A doctor's request as it is. Nothing where its patient isn't known. */
export function getBlankLabRequestPayload(token: string, uploadid: string) {
  const patient = patientOf(token);
  return patient && { ...walkIn(), ...patient.names, files: [uploadid], address: noAddress };
}

/** A doctor's request is for the patient of its record; an uploaded one for whom the form names. */
export function getDiagnosticsBranchPayload(request: LabRequestRecord, data: WalkInItems) {
  const patient = request.token ? patientOf(request.token) : typedPatient(data);
  if (!patient) return undefined;
  const { names, gender = null, birthday } = patient;
  const prescriptions = [prescriptionOf(request)];
  return {
    ...walkIn(),
    ...names,
    address: { ...noAddress, buildingname: '' },
    ids: [],
    ...(request.token ? { files: [request.uploadid] } : { prescriptions }),
    orderData: [{ ...names, gender, ids: [], birthdate: birthdateOf(birthday), prescriptions, orderData: [] }],
  };
}

function typedPatient({ labrequests, firstname, middlename, lastname, gender, birthdate, ...unsent }: WalkInItems) {
  unsent satisfies NoFields;
  return {
    names: { firstname: firstname?.value, middlename: middlename?.value, lastname: lastname?.value },
    gender: gender?.value,
    birthday: birthdate?.value,
  };
}

/** What the details of a walk-in that was just sent are opened with. */
export const detailsOf = ({ result, orderid, daterequested, status }: PlacedOrder, token?: string) => ({
  ...{ result, orderid, daterequested, status },
  token,
  selectedToken: token,
  __fromSuccessfulOrder: true,
});
