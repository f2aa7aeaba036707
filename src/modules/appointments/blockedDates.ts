import { appConfig } from '@/core/config';
import { convertPhilippineTimeToUTC, getStartOfPhilippineDay } from '@/core/dates/philippineTime';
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

/** Returns the start of the Philippine day that is this number of months from today. */
function getDateInMonths(months: number): string {
  const today = getStartOfPhilippineDay(store.getState().Time.delta);
  return convertPhilippineTimeToUTC(today.add(months, 'month')).format();
}

type Period = { monthLimit?: number; startdate?: string; enddate?: string };

/** Fetches the days on which patients can't book a doctor's clinics. The response is reused for some seconds. */
export async function getBlockedDatesByDoctorTag(
  doctorTag: string,
  doctorId: string,
  { monthLimit = 12, startdate = getDateInMonths(0), enddate = getDateInMonths(monthLimit) }: Period = {},
): Promise<BlockOff[]> {
  if (!doctorTag || !doctorId) throw new Error('No doctor tag or doctor id provided');
  const { blockedDays, lastUpdated } = store.getState().EventsList;
  const storedDays = blockedDays[doctorId];
  const storedAt = lastUpdated[idGenerator.blockedAppointments(doctorId)];
  const isStoredResponseStale = utc_isOverXSeconds(storedAt, staleAfterSeconds);
  if (storedDays && !isStoredResponseStale) return storedDays;

  const url = appConfig.getDirectoryAPIURL + ENDPOINTS.blockedDates;
  const request = _get(url + query({ usertag: doctorTag, startdate, enddate }));
  const { payload } = await parseResponse(LOGCRASH_TAGS.BLOCKED_DATES, request, blockedDaysResponseSchema);
  store.dispatch(EventsList.addBlockedDays({ [doctorId]: payload }));
  return payload;
}
