import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { createTextFilter } from '@/core/text';
import { Language } from '@/texts/Language';

import { getFileKind } from '../kinds';
import type { FileCardRecord } from '../received/fileCards';

function getOfferText({ pagetype, coupons = [] }: FileCardRecord): string {
  const { orderableItems } = getFileKind(pagetype);
  if (orderableItems === 'tests') return Language.get('txt155');
  if (orderableItems === 'medicines') return coupons.map(({ shortname, name }) => shortname || name).join('');
  return '';
}

/** The title contains the doctor's name, except for lab results and educational materials. */
function getSearchableText(file: FileCardRecord): string {
  const date = toPhil(file.received || file.datereceived, dateFormat);
  // For example "January|31|2026".
  const searchableDate = date.replace(/[, ]+/g, '|');
  return [file.title, file.patientName, getOfferText(file), searchableDate].join('');
}

export function filterFuncFiles(searchText: string, recordToken?: string) {
  const matchesSearchText = createTextFilter(searchText);
  return (file: FileCardRecord): boolean => {
    if (recordToken && file.token !== recordToken) return false;
    return !searchText || matchesSearchText(getSearchableText(file));
  };
}

export const keyExtractorFiles = ({ uploadid, orderid = '' }: FileCardRecord, index: number) =>
  `${uploadid || index}${orderid}`;
