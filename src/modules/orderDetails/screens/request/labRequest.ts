import { toInstant } from '@/core/dates/instants';
import { getVisitTime } from '@/modules/labs/orderBodies';

import type { LabRequestForm } from '../../routeNames';

/** The body of a request to the partner laboratory. */
export function labRequestPayload(form: LabRequestForm) {
  const { uploadid, firstname, lastname, mobilenumber, partnercode, appointmentDateString: day } = form;
  return {
    ...{ firstname, lastname, mobilenumber, partnercode },
    files: uploadid ? [uploadid] : [],
    timeOfAppointment: day ? getVisitTime(toInstant(day)) : undefined,
    selectedBranch: form.selectedBranch?.item.id,
    address: { city: '', street: '', roomnumber: '' },
  };
}
