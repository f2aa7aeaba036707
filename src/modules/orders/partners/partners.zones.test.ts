import { control } from '@test/control';

import { store } from '@/core/store/store';

import { getPartnerBlockedDatesStatus, partnerHasBlockedDates, partnerServiceHoursAggregator } from './hours';
import { partnerUserAvatar } from './logos';
import { retryPartnerData } from './retryPartnerData';
import { getPartnerData, getVariroBranches } from './service';

const stored = () => store.getState().Partner;

afterEach(() => jest.restoreAllMocks());

it('serves a fresh list at once, fetches an old one, and keeps it when that fails', async () => {
  await control.post('/partners/didazedizu2/blocked');
  expect(await getPartnerData(5)).not.toHaveLength(0);
  const blocks = (code: string) => getPartnerBlockedDatesStatus(stored().partners, code).hasBlockedDates;
  expect(['didazedizu2', 'didazedizu', 'nobody'].map(blocks)).toEqual([true, false, false]);

  const before = stored();
  expect(await getPartnerData(5)).toBe(before.partners);

  await control.fault({ path: '/api/partners', status: 200, body: { result: 0 } });
  expect(await retryPartnerData()).toBe('RESULT_NOT_1 - 0');
  await control.fault({ path: '/api/partners', status: 500 });
  expect(await retryPartnerData()).toBe('');
  await control.fault({ path: '/api/partners', status: 500 });
  await expect(getPartnerData(0)).rejects.toBeDefined();
  expect(stored()).toBe(before);
});

it('gives the laboratory’s branches to two who ask at once, each under its own code', async () => {
  const [{ branches }] = await Promise.all([getVariroBranches(), getVariroBranches('vxhpexpress')]);
  expect(branches[0]).toMatchObject({ branchName: 'Timog' });
  expect(stored().partnersBranches).toEqual({ variro: branches, vxhpexpress: branches });
});

it.each([
  ['2024-03-01T15:59:59Z', false],
  ['2024-03-01T16:00:00Z', true],
  ['2024-03-02T15:59:59Z', true],
  ['2024-03-02T16:00:00Z', false],
])('blocks the Philippine 2 March at %s: %s', (now, isBlocked) => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(now));
  expect(partnerHasBlockedDates(['2024-03-01T16:00:00.000Z'])).toBe(isBlocked);
});

const open = (days: number[], endtime = '17:00') => days.map((dow) => ({ dow, starttime: '08:00', endtime }));

it.each([
  [
    [...open([1, 2, 3, 4, 5]), ...open([6], '12:00')],
    ['Mon - Fri, 8:00 AM - 5:00 PM', 'Sat, 8:00 AM - 12:00 PM'],
  ],
  [open([6, 0, 1, 2, 2]), ['Sun - Tue, Sat, 8:00 AM - 5:00 PM']],
  [open([0, 1, 2, 3, 4, 5, 6]), ['Every day from 8:00 AM - 5:00 PM']],
])('writes opening hours (%#)', (rows, lines) => {
  expect(partnerServiceHoursAggregator(rows)).toEqual(lines);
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
])('shows %j in a chat', (partner, avatar) => {
  expect(partnerUserAvatar(partner)).toMatchObject(avatar);
});
