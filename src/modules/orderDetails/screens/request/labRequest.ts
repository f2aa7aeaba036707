import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';

import type { LabRequestForm } from '../../routeNames';

/** The next day, counted in UTC, that is no Sunday. From `lateFrom` o'clock on it is the one after that. */
export function getNextOkDate(lateFrom = 24, now = instantNow()): string {
  const after = (day: typeof now) => day.add(day.day() === 6 ? 2 : 1, 'day');
  const next = after(now);
  return (now.hour() >= lateFrom ? after(next) : next).format(calendarDateFormat);
}

/** The body of a request to the partner laboratory. The visit is set for ten in the Philippine morning. */
export function labRequestPayload(form: LabRequestForm) {
  const { uploadid, firstname, lastname, mobilenumber, partnercode, appointmentDateString: day } = form;
  return {
    ...{ firstname, lastname, mobilenumber, partnercode },
    files: uploadid ? [uploadid] : [],
    timeOfAppointment: day ? toInstant(`${day}T02:00:00Z`).valueOf() : undefined,
    selectedBranch: form.selectedBranch?.item.id,
    address: { city: '', street: '', roomnumber: '' },
  };
}
