import { sandbox } from '@test/sandbox';

import { store } from '@/core/store/store';

import { getPartnerBlockedDatesStatus, partnerHasBlockedDates, partnerServiceHoursAggregator } from './hours';
import { partnerUserAvatar } from './logos';
import { retryPartnerData } from './retryPartnerData';
import { getPartnerData, getVariroBranches } from './service';

const getPartnerState = () => store.getState().Partner;

afterEach(() => jest.restoreAllMocks());

it('returns fresh partners from the store, fetches stale ones, and keeps them after an error', async () => {
  await sandbox.post('/partners/didazedizu2/blocked');
  expect(await getPartnerData(5)).not.toHaveLength(0);
  const isBlocked = (code: string) => getPartnerBlockedDatesStatus(getPartnerState().partners, code).hasBlockedDates;
  expect(['didazedizu2', 'didazedizu', 'nobody'].map(isBlocked)).toEqual([true, false, false]);

  const previousState = getPartnerState();
  expect(await getPartnerData(5)).toBe(previousState.partners);

  await sandbox.addFault({ path: '/api/partners', status: 200, body: { result: 0 } });
  expect(await retryPartnerData()).toBe('RESULT_NOT_1 - 0');
  await sandbox.addFault({ path: '/api/partners', status: 500 });
  expect(await retryPartnerData()).toBe('');
  await sandbox.addFault({ path: '/api/partners', status: 500 });
  await expect(getPartnerData(0)).rejects.toBeDefined();
  expect(getPartnerState()).toBe(previousState);
});

it('stores the laboratory’s branches under both partner codes when requested in parallel', async () => {
  const [{ branches }] = await Promise.all([getVariroBranches(), getVariroBranches('vxhpexpress')]);
  expect(branches[0]).toMatchObject({ branchName: 'Timog' });
  expect(getPartnerState().partnersBranches).toEqual({ variro: branches, vxhpexpress: branches });
});

it.each([
  ['2024-03-01T15:59:59Z', false],
  ['2024-03-01T16:00:00Z', true],
  ['2024-03-02T15:59:59Z', true],
  ['2024-03-02T16:00:00Z', false],
])('checks the blocked date 2 March in Philippine time at %s: %s', (now, isBlocked) => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(now));
  expect(partnerHasBlockedDates(['2024-03-01T16:00:00.000Z'])).toBe(isBlocked);
});

const createHours = (days: number[], endtime = '17:00') => days.map((dow) => ({ dow, starttime: '08:00', endtime }));

it.each([
  [
    [...createHours([1, 2, 3, 4, 5]), ...createHours([6], '12:00')],
    ['Mon - Fri, 8:00 AM - 5:00 PM', 'Sat, 8:00 AM - 12:00 PM'],
  ],
  [createHours([6, 0, 1, 2, 2]), ['Sun - Tue, Sat, 8:00 AM - 5:00 PM']],
  [createHours([0, 1, 2, 3, 4, 5, 6]), ['Every day from 8:00 AM - 5:00 PM']],
])('groups the days with the same opening hours (%#)', (serviceHours, texts) => {
  expect(partnerServiceHoursAggregator(serviceHours)).toEqual(texts);
});

it.each([
  [
    { partnercode: 'medex', profile_url: 'https://a.example' },
    { name: 'Med Express', __imageIsComponent: true },
  ],
  [
    { partnercode: 'new', name: 'New', profile_url: 'https://a.example' },
    { name: 'New', avatar: 'https://a.example' },
  ],
  [
    { partnercode: 'new', profile_url: '' },
    { name: 'new', avatar: null, __imageIsComponent: false },
  ],
])('creates the chat user for %j', (partner, user) => {
  expect(partnerUserAvatar(partner)).toMatchObject(user);
});
