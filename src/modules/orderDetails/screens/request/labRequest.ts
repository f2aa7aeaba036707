import { toInstant } from '@/core/dates/instants';
import { getWalkInTime } from '@/modules/labs/orderFields';

import type { LabRequestForm } from '../../routeNames';

/** Creates the request body with which a doctor's lab request is sent to the partner laboratory. */
export function createLabRequestPayload(form: LabRequestForm) {
  const { uploadid, firstname, lastname, mobilenumber, partnercode, appointmentDateString, selectedBranch } = form;
  return {
    firstname,
    lastname,
    mobilenumber,
    partnercode,
    files: uploadid ? [uploadid] : [],
    timeOfAppointment: appointmentDateString ? getWalkInTime(toInstant(appointmentDateString)) : undefined,
    selectedBranch: selectedBranch?.item.id,
    address: { city: '', street: '', roomnumber: '' },
  };
}
