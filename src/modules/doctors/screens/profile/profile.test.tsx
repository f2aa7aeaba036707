/*
 * Tests the profile and the screen with a doctor's questions by opening their routes against a
 * sandbox back end, and the badge timing through `useBadgeRow` alone. A test that needs special
 * data or a fault sets it up in the sandbox before it calls `openProfile`, so that the first
 * requests of the screen already meet it. The tests then press buttons by their accessible names
 * and check the route, the store or the sandbox.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, renderHook, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { store } from '@/core/store/store';
import { ScreenNames } from '@/modules/directory/routeNames';
import { findDoctor } from '@/modules/directory/service';

import { useBadgeRow } from './useBadgeRow';

/**
 * Pass a clinic card as the container to press the button inside that card, as "Book Here" can
 * occur in more than one.
 */
const pressButton = async (name: string | RegExp, container: Pick<typeof screen, 'findByRole'> = screen) =>
  userEvent.click(await container.findByRole('button', { name }));
const findClinicCard = async (clinicName: string) => within(await screen.findByRole('group', { name: clinicName }));

/**
 * Signs in before the lookup and the route. The session is cleared, so that the profile doesn't
 * depend on whether the doctor has an on-demand session in the sandbox.
 */
async function openProfile(usertag: string, accountFields: object = {}) {
  await signIn(accountFields);
  const doctor = { ...(await findDoctor(usertag)), onDemandSession: undefined };
  openRoute(ScreenNames.DoctorProfile, { data: doctor, _referrer: 'BabyBook' });
}

test('the profile shows the online clinics first, and the first day on which the doctor is not away', async () => {
  const getDay = (daysFromToday: number) => getPhilippineToday().add(daysFromToday, 'day');
  // Today and tomorrow become away days, so the earliest schedule must fall on `getDay(2)`. The
  // days are relative to the current date, so the test doesn't expire.
  for (const daysFromToday of [0, 1]) {
    const awayDay = getDay(daysFromToday).format('YYYY-MM-DD');
    await sandbox.post('/directory/away', { usertag: 'rvillare', day: awayDay });
  }
  await openProfile('rvillare');

  await screen.findByText(new RegExp(`${getDay(2).format('MMMM D, YYYY')}, 9:00 AM-12:00 PM`));
  // Comparing the whole array checks the order of the cards and also that there are no others.
  expect(screen.getAllByRole('group').map((card) => card.getAttribute('aria-label'))).toEqual([
    'Online Clinic',
    'Salcedo Medical Suites',
  ]);
  const onlineClinic = await findClinicCard('Online Clinic');
  for (const text of ['Monday to Sunday', '1:00 pm-10:00 pm', 'MAAGAP, LINGAP'])
    expect(onlineClinic.getByText(text)).toBeVisible();
  expect(screen.getByText('Philippine General Hospital (1996)')).toBeVisible();
  // An education subsection without lines must not leave its subtitle behind.
  expect(screen.queryByText('Fellowship Training')).toBeNull();

  await pressButton('Share');
  await waitFor(async () =>
    expect(await sandbox.get('/shares')).toMatchObject([{ message: expect.stringMatching(/\/doc\/rvillare$/) }]),
  );
  await pressButton('Book Here', onlineClinic);
  await waitForRoute('FormScreen', {
    usertag: 'rvillare',
    consultType: 'virtualconsult',
    clinicItem: { clinicid: 'clinic22' },
    _referrer: 'BabyBook',
  });
});

test('if another account takes the bookings, the booking form opens for that account', async () => {
  await openProfile('lsantos');
  await pressButton('Book Here', await findClinicCard('Bayanihan Family Clinic'));
  await waitForRoute('FormScreen', { usertag: 'bayanihn' });
  // The form opens for another usertag than the profile, so the data of that account must be in
  // the store too.
  expect(store.getState().Booking.doctorData.bayanihn).toBeDefined();
});

test('a blocked patient cannot book, but can read the announcement', async () => {
  // The block is a field of the patient's account and lists the doctor's usertag.
  await openProfile('mtolenti', { blockbooking: ['mtolenti'] });
  await pressButton('Book Consultation');
  await screen.findByText('Doctor is currently unavailable.');
  await pressButton('Clinic Announcement');
  await waitForRoute('Modal__WebView', { usertag: 'mtolenti' });
  expect(store.getState().System.settings.announcement_mtolenti).toBeDefined();
});

test.each([
  ['emagsino', { specializations: ['Orthopedics'] }],
  ['', {}],
])('a notice replaces the profile of the inactive doctor "%s"', async (usertag, noticeParams) => {
  await openProfile(usertag);
  await waitForRoute('Modal__InactiveDoctor', noticeParams);
  // The notice takes the place of the profile in the stack, so going back leads to the start and
  // not to the profile.
  expect(getOpenRouteNames()).toEqual(['Start', 'Modal__InactiveDoctor']);
});

test.each(['drop', 500, 200] as const)(
  'after an outage with the status %s, the profile shows an error and loads after an automatic retry',
  async (status) => {
    // Each of these faults must count as an outage. `useDoctorProfile` takes any other failure for
    // an unknown doctor and would open the notice instead of showing an error.
    await sandbox.addFault({ path: '/api/doctor/pdizon', status });
    await openProfile('pdizon');
    await screen.findByText('The profile could not be loaded.');
    await findClinicCard('Kapitolyo Skin Center');
  },
);

test.each([
  [
    { usertag: 'rvillare', chatData: { requestToken: 'r1' } },
    'What if I cannot make it?',
    'Flow__Chat/RequestChatScreen',
  ],
  [{ usertag: '', chatData: { selectedToken: 't1' } }, /there has been an error/, 'Flow__Chat/ChatScreen'],
])('the screen with a doctor’s questions links to the chat for %j', async (questionsParams, text, chatRoute) => {
  await signIn();
  openRoute(ScreenNames.FAQItems, questionsParams);
  await screen.findByText(text);
  // The link must also work in the second case, where an error text appears instead of the
  // questions.
  await pressButton('Send a Message');
  await waitForRoute(chatRoute, questionsParams.chatData);
});

test('each badge is highlighted for five seconds, also after a press, and only the first one outside the viewport', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook((shouldCycle) => useBadgeRow(3, shouldCycle), { initialProps: true });
  const getActiveIndexAfter = (milliseconds: number) => {
    act(() => jest.advanceTimersByTime(milliseconds));
    return result.current.activeIndex;
  };
  // The first 5000 ms use up the turn of badge 0. After 4000 ms more, badge 1 still has 1000 ms
  // left.
  expect([getActiveIndexAfter(5000), getActiveIndexAfter(4000)]).toEqual([1, 1]);
  act(() => result.current.highlightBadge(2));
  // The press starts a full turn for badge 2 instead of using up the remaining 1000 ms: it lasts
  // through 4999 ms, and one more millisecond wraps around to badge 0.
  expect([getActiveIndexAfter(4999), getActiveIndexAfter(1), getActiveIndexAfter(5000)]).toEqual([2, 0, 1]);
  rerender(false);
  expect(getActiveIndexAfter(5000)).toBe(0);
  jest.useRealTimers();
});
