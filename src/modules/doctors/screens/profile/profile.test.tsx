import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { findDoctor } from '@/modules/directory/service';

import { useBadgeStrip } from './useBadgeStrip';

const press = async (name: string | RegExp, where: Pick<typeof screen, 'findByRole'> = screen) =>
  userEvent.click(await where.findByRole('button', { name }));
const clinic = async (name: string) => within(await screen.findByRole('group', { name }));

async function open(usertag: string, account: object = {}) {
  await signIn(account);
  const data = { ...(await findDoctor(usertag)), onDemandSession: undefined };
  openRoute(ScreenNames.DoctorProfile, { data, _referrer: 'BabyBook' });
}

test('the profile shows the clinics, online first, and the first day that is not blocked', async () => {
  const day = (days: number) => getPhilippineToday().add(days, 'day');
  for (const days of [0, 1])
    await control.post('/directory/away', { usertag: 'rvillare', day: day(days).format('YYYY-MM-DD') });
  await open('rvillare');

  await screen.findByText(new RegExp(`${day(2).format('MMMM D, YYYY')}, 9:00 AM-12:00 PM`));
  expect(screen.getAllByRole('group').map((one) => one.getAttribute('aria-label'))).toEqual([
    'Online Clinic',
    'Salcedo Medical Suites',
  ]);
  const online = await clinic('Online Clinic');
  for (const text of ['Monday to Sunday', '1:00 pm-10:00 pm', 'MAAGAP, LINGAP'])
    expect(online.getByText(text)).toBeVisible();
  expect(screen.getByText('Philippine General Hospital (1996)')).toBeVisible();
  expect(screen.queryByText('Fellowship Training')).toBeNull();

  await press('Share');
  await waitFor(async () =>
    expect(await control.get('/shares')).toMatchObject([{ message: expect.stringMatching(/\/doc\/rvillare$/) }]),
  );
  await press('Book Here', online);
  await waitForRoute('FormScreen', {
    usertag: 'rvillare',
    consultType: 'virtualconsult',
    clinicItem: { clinicid: 'clinic22' },
    _referrer: 'BabyBook',
  });
});

test('a booking that somebody else takes names no clinic', async () => {
  await open('lsantos');
  await press('Book Here', await clinic('Bayanihan Family Clinic'));
  await waitForRoute('FormScreen', { usertag: 'bayanihn' });
  expect(store.getState().Booking.doctorData.bayanihn).toBeDefined();
});

test('a blocked account cannot book, but reads the announcement', async () => {
  await open('mtolenti', { blockbooking: ['mtolenti'] });
  await press('Book Consultation');
  await screen.findByText('Doctor is currently unavailable.');
  await press('Clinic Announcement');
  await waitForRoute('Modal__WebView', { usertag: 'mtolenti' });
  expect(store.getState().System.settings.announcement_mtolenti).toBeDefined();
});

test.each([
  ['emagsino', { specializations: ['Orthopedics'] }],
  ['', {}],
])('the profile of "%s" gives way to the notice', async (usertag, params) => {
  await open(usertag);
  await waitForRoute('Modal__InactiveDoctor', params);
  expect(openRouteNames()).toEqual(['Start', 'Modal__InactiveDoctor']);
});

test.each(['drop', 500, 200] as const)(
  'on %s the profile says so and comes by itself, and does not call the doctor inactive',
  async (status) => {
    await control.fault({ path: '/api/doctor/pdizon', status });
    await open('pdizon');
    await screen.findByText('The profile could not be loaded.');
    await clinic('Kapitolyo Skin Center');
  },
);

test.each([
  [
    { usertag: 'rvillare', chatData: { requestToken: 'r1' } },
    'What if I cannot make it?',
    'Flow__Chat/RequestChatScreen',
  ],
  [{ usertag: '', chatData: { selectedToken: 't1' } }, /there has been an error/, 'Flow__Chat/ChatScreen'],
])('the questions for %j lead on to the chat', async (params, text, chat) => {
  await signIn();
  openRoute(ScreenNames.FAQItems, params);
  await screen.findByText(text);
  await press('Send a Message');
  await waitForRoute(chat, params.chatData);
});

test('the badges take turns, a press starts a whole turn, and out of view they rest', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook((cycles) => useBadgeStrip(3, cycles), { initialProps: true });
  const after = (time: number) => {
    act(() => jest.advanceTimersByTime(time));
    return result.current.active;
  };
  expect([after(5000), after(4000)]).toEqual([1, 1]);
  act(() => result.current.highlight(2));
  expect([after(4999), after(1), after(5000)]).toEqual([2, 0, 1]);
  rerender(false);
  expect(after(5000)).toBe(0);
  jest.useRealTimers();
});
