import { appConfig } from '@/core/config';
import { fromPhilMoment, philToday } from '@/core/dates/philippineTime';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { query } from '@/core/requests/path';
import { typedReply } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { idGenerator, LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { EventsList } from './eventsListSlice';
import { blockOffReply } from './replies';
import type { BlockOff } from './types';

/** In seconds. */
const freshFor = 15;

/** The instant at which today begins in the Philippines, so many months on. */
const todayIn = (months: number) =>
  fromPhilMoment(philToday(store.getState().Time.delta).add(months, 'month')).format();

type Period = { monthLimit?: number; startdate?: string; enddate?: string };

/** Fetches the days on which a doctor's clinics can't be booked, from today on unless another period is given. */
export async function getBlockedDatesByDoctorTag(
  doctorTag: string,
  doctorId: string,
  { monthLimit = 12, startdate = todayIn(0), enddate = todayIn(monthLimit) }: Period = {},
): Promise<BlockOff[]> {
  if (!doctorTag || !doctorId) throw new Error('No doctor tag or doctor id provided');
  const { blockedDays, lastUpdated } = store.getState().EventsList;
  const known = blockedDays[doctorId];
  if (known && !utc_isOverXSeconds(lastUpdated[idGenerator.blockedAppointments(doctorId)], freshFor)) return known;

  const period = query({ usertag: doctorTag, startdate, enddate });
  const request = _get(appConfig.getDirectoryAPIURL + ENDPOINTS.blockedDates + period);
  const { payload } = await typedReply(LOGCRASH_TAGS.BLOCKED_DATES, request, blockOffReply);
  store.dispatch(EventsList.addBlockedDays({ [doctorId]: payload }));
  return payload;
}
