import { instantNow, philippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { requestIdOf } from './eventsListSlice';
import { visitsOf } from './groups/visits';
import { fetchRequest } from './moves';
import type { Appointment } from './types';

/**
 * The back end's list of a day ends at midnight. Who has asked for a doctor shortly before still waits for the call, and
 * then for the prescription: for some hours that visit stays where it was.
 */
export async function findLastNights(record: TokenObject): Promise<Appointment | undefined> {
  const yesterday = philippineToday().subtract(1, 'day').format(calendarDateFormat);
  const known = visitsOf(store.getState().EventsList, record.token, yesterday).today;
  const id = known && requestIdOf(known);
  if (!id || toPhil(known.date, calendarDateFormat) > yesterday) return;
  if (!toInstant(known.requestdate || '').isAfter(instantNow().subtract(3, 'hour'))) return;
  const visit = await fetchRequest(id, record);
  // The clinic may have given it another day, whose list has it.
  return visit && toInstant(visit.date).isSame(toInstant(known.date)) ? visit : undefined;
}
