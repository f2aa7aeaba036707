import { appConfig } from '@/core/config';
import { shifter } from '@/core/dates/days';
import { toInstant } from '@/core/dates/instants';
import { fromPhilMoment } from '@/core/dates/philippineTime';
import { logCrash } from '@/core/logging/logging';
import { extractAccountJWT } from '@/core/requests/accessToken';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { deviceModel } from '@/platform/device/device';

import { LOGCRASH_TAGS } from '../constants';
import { pageViewResponseSchema } from '../schemas';
import type { DirectoryHitsResult, SearchParams } from '../types';

/** Tells the directory's counter which doctors a page showed, and at which places. It never fails. */
export async function resultAnalytics(params: SearchParams, { hits }: DirectoryHitsResult, givenId?: string) {
  if (!hits.length) return;
  const { accountId, accessToken } = store.getState().Account;
  const patientId = givenId || accountId || extractAccountJWT(accessToken ?? '').accountId;
  const doctors = hits.map(({ _source }, place) => ({
    doctorId: _source.doctorid,
    rank: (params.offset ?? 0) + place + 1,
  }));
  const suffix = patientId ? '' : 'tried everything';
  try {
    const view = { deviceType: deviceModel, patientId, doctors, query: queryOf(params) };
    const reply = await _post(appConfig.doctorDirectoryAnalytics, undefined, view);
    if (pageViewResponseSchema(reply.data)?.status !== 0)
      logCrash(LOGCRASH_TAGS.DIRECTORY_ANALYTICS, `STATUS_NOT_0 - ${suffix}`)(reply);
  } catch (failure) {
    logCrash(LOGCRASH_TAGS.DIRECTORY_ANALYTICS, suffix)(failure);
  }
}

function queryOf(params: SearchParams) {
  const { name, usertag, date, dayofweek, hmos, locations, specializations, hospitals, time, fee, campaigns } = params;
  const day = toInstant(date || '');
  const query = {
    name,
    usertag,
    availabilityDate: day.isValid() ? fromPhilMoment(day.startOf('day')).toISOString() : undefined,
    dayOfWeek: dayofweek == null ? undefined : shifter(dayofweek, 8),
    hmos,
    locations,
    specializations,
    hospitals,
    time,
    consultationType: params.consultationtype,
    fee: fee || undefined,
    campaigns,
  };
  const hasValue = (value: unknown) => (Array.isArray(value) ? value.length > 0 : value != null && value !== '');
  return Object.fromEntries(Object.entries(query).filter(([, value]) => hasValue(value)));
}
