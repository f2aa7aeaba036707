import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { createTextFilter } from '@/core/text';
import { Language } from '@/texts/Language';

import { getFileKind } from '../kinds';
import type { FileCardRecord } from '../received/fileCards';

function offerOf({ pagetype, coupons = [] }: FileCardRecord): string {
  const { orders } = getFileKind(pagetype);
  if (orders === 'tests') return Language.get('txt155');
  return orders === 'medicines' ? coupons.map(({ shortname, name }) => shortname || name).join('') : '';
}

const wordsOf = (file: FileCardRecord) =>
  [
    file.title,
    file.patientName,
    offerOf(file),
    toPhil(file.received || file.datereceived, dateFormat).replace(/[, ]+/g, '|'),
  ].join('');

/** Finds a file by its title, its patient, its coupons or its date. */
export function filterFuncFiles(typed: string, token?: string) {
  const fits = createTextFilter(typed);
  return (file: FileCardRecord) => (!token || file.token === token) && (!typed || fits(wordsOf(file)));
}

export const keyExtractorFiles = ({ uploadid, orderid = '' }: FileCardRecord, index: number) =>
  `${uploadid || index}${orderid}`;
