import { toInstant } from '@/core/dates/instants';
import { getWalkInTime } from '@/modules/labs/orderFields';

import type { LabRequestForm } from '../../routeNames';

export function createLabRequestPayload(form: LabRequestForm) {
  const { uploadid, firstname, lastname, mobilenumber, partnercode, appointmentDateString, selectedBranch } = form;
  // Walk-in patients choose a day, but no time. So the app always sends the same time of that day.
  const visitTime = appointmentDateString ? getWalkInTime(toInstant(appointmentDateString)) : undefined;
  return {
    firstname,
    lastname,
    mobilenumber,
    partnercode,
    files: uploadid ? [uploadid] : [],
    timeOfAppointment: visitTime,
    selectedBranch: selectedBranch?.item.id,
    // The tests take place at the branch, so there is no delivery address.
    address: { city: '', street: '', roomnumber: '' },
  };
}
