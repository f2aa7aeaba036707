import { appConfig } from '@/core/config';
import { fromPhilMoment, philToday } from '@/core/dates/philippineTime';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { parseResponse } from '@/core/requests/parseResponse';
import { query } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { idGenerator, LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { EventsList } from './eventsListSlice';
import { blockedDaysResponseSchema } from './schemas';
import type { BlockOff } from './types';

const staleAfterSeconds = 15;

/** The start of the Philippine day that is the given number of months from today. */
const getDateInMonths = (months: number) =>
  fromPhilMoment(philToday(store.getState().Time.delta).add(months, 'month')).format();

type Period = { monthLimit?: number; startdate?: string; enddate?: string };

/** Fetches the days on which a doctor's clinics can't be booked. The default period starts today. */
export async function getBlockedDatesByDoctorTag(
  doctorTag: string,
  doctorId: string,
  { monthLimit = 12, startdate = getDateInMonths(0), enddate = getDateInMonths(monthLimit) }: Period = {},
): Promise<BlockOff[]> {
  if (!doctorTag || !doctorId) throw new Error('No doctor tag or doctor id provided');
  const { blockedDays, lastUpdated } = store.getState().EventsList;
  const cachedDays = blockedDays[doctorId];
  const cachedAt = lastUpdated[idGenerator.blockedAppointments(doctorId)];
  if (cachedDays && !utc_isOverXSeconds(cachedAt, staleAfterSeconds)) return cachedDays;

  const queryString = query({ usertag: doctorTag, startdate, enddate });
  const request = _get(appConfig.getDirectoryAPIURL + ENDPOINTS.blockedDates + queryString);
  const { payload } = await parseResponse(LOGCRASH_TAGS.BLOCKED_DATES, request, blockedDaysResponseSchema);
  store.dispatch(EventsList.addBlockedDays({ [doctorId]: payload }));
  return payload;
}
