/*
 * Builds the texts for consultations and their documents. Dates and times go through the helpers
 * for Philippine time, and the preview of a document depends on its page type and its extra data.
 * Page types without a preview give undefined.
 */
import { dateFormatShortMonth, dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { formatAppointmentTime, toPhil } from '@/core/dates/philippineTime';
import { PageTypes } from '@/modules/files/kinds';
import { getAge } from '@/modules/healthRecords/babies/age';
import type { ConsultationFile } from '@/modules/healthRecords/schemas';

/** Returns the day and time of a consultation, such as "Tue, Mar 5, 2024 at 9:30 AM". */
export function getDateStr(date?: string, time?: string, separator = ' at '): string {
  // If the day can't be formatted, the whole result is empty, even with a valid time. If only the
  // time is missing, the filter drops it together with the separator, so the text doesn't end in "
  // at ".
  const dayText = toPhil(date, dayDateShortHandFormat);
  const timeText = formatAppointmentTime(time, timeFormat);
  return dayText && [dayText, timeText].filter(Boolean).join(separator);
}

/** Summarizes a document in one line, which is shown below its title. */
export function getPreviewText(
  file?: ConsultationFile,
  baby?: { name?: string; birthdate?: string },
): string | undefined {
  if (!file?.extradata) return;
  const { itemcount, breakdown, date, days, text, remarks = '', remarktext = '', clearance = '' } = file.extradata;
  const babyName = baby?.name ?? 'the patient';
  // The age is taken at the day the file was received, whereas the consultation day prefers the
  // date in the document.
  const age = getAge(baby?.birthdate, file.received);
  const consultationDay = toPhil(date ?? file.received, dateFormatShortMonth);
  const certificateStart = `This is to certify that ${babyName}, ${age} of age, consulted on ${consultationDay}`;

  switch (file.pagetype) {
    case PageTypes.labtest:
      if (itemcount === undefined) return undefined;
      return `${itemcount} ${itemcount > 1 ? 'tests' : 'test'} requested`;
    case PageTypes.prescription:
      // `||` makes an empty `name` fall back to `name_generic`. Without a breakdown the result is
      // undefined.
      return breakdown?.map(({ name, name_generic }) => name || name_generic).join(', ');
    case PageTypes.medicalcertificate:
      return `${certificateStart} with the following clinical impression: ${remarks} and would need medical attention for ${days ?? 'N/A'} day(s) barring complications. Further recommendations: ${remarktext}`;
    case PageTypes.medicalclearance:
      return `${certificateStart} ${clearance} Remarks: ${remarks}`;
    case PageTypes.text:
      return text;
    default:
      return undefined;
  }
}
