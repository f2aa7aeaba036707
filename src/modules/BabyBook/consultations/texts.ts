import { dateFormatShortMonth, dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { formatVisitTime, toPhil } from '@/core/dates/philippineTime';
import { PageTypes } from '@/modules/files/kinds';
import { getAge } from '@/modules/healthRecords/babies/age';
import type { VisitFile } from '@/modules/healthRecords/schemas';

/** As in "Tue, Mar 5, 2024 at 9:30 AM". */
export function getDateStr(date?: string, time?: string, between = ' at '): string {
  const day = toPhil(date, dayDateShortHandFormat);
  return day && [day, formatVisitTime(time, timeFormat)].filter(Boolean).join(between);
}

/** What a document says, for one line under its title. */
export function getPreviewText(file?: VisitFile, baby?: { name?: string; birthdate?: string }): string | undefined {
  if (!file?.extradata) return;
  const { itemcount, breakdown, date, days, text, remarks = '', remarktext = '', clearance = '' } = file.extradata;
  const age = getAge(baby?.birthdate, file.received);
  const day = toPhil(date ?? file.received, dateFormatShortMonth);
  const certified = `This is to certify that ${baby?.name ?? 'the patient'}, ${age} of age, consulted on ${day}`;

  switch (file.pagetype) {
    case PageTypes.labtest:
      return itemcount === undefined ? undefined : `${itemcount} test${itemcount > 1 ? 's' : ''} requested`;
    case PageTypes.prescription:
      return breakdown?.map(({ name, name_generic }) => name || name_generic).join(', ');
    case PageTypes.medicalcertificate:
      return `${certified} with the following clinical impression: ${remarks} and would need medical attention for ${days ?? 'N/A'} day(s) barring complications. Further recommendations: ${remarktext}`;
    case PageTypes.medicalclearance:
      return `${certified} ${clearance} Remarks: ${remarks}`;
    case PageTypes.text:
      return text;
    default:
      return undefined;
  }
}
