import { installFakeClock } from '@test/clock';
import { goTo } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen, within } from '@testing-library/react';

import { getAllowedDaysFromHPSchedule } from '@/modules/labs/branchHours';

import { getDisabledDate, incrementMonth } from '../calendar/days';
import { ScreenNames } from '../routeNames';
import { createTimeSlots } from '../time/createTimeSlots';
import { useReturnTarget } from '../useReturnTarget';

// In the Philippines, this is already Saturday, 12 January, 1 a.m.
const currentTime = '2030-01-11T17:00:00Z';
jest.mock('@/core/clock', () => ({
  ...jest.requireActual('@/core/clock'),
  getPhilippineToday: () => require('@/core/dates/instants').toInstant('2030-01-12'),
}));

const onResult = jest.fn();
let returnTarget: object;
let clock: ReturnType<typeof installFakeClock>;

/** The screen that opens the date picker. */
function Caller() {
  returnTarget = useReturnTarget('day', onResult);
  return null;
}

async function openPicker(params: object, routeName: string = ScreenNames.DateTimePicker) {
  await signIn();
  onResult.mockClear();
  openComponent(Caller);
  clock = installFakeClock();
  await goTo(routeName, { ...returnTarget, ...params });
  await clock.advance(200);
}

const getRadio = (name: string) => screen.getByRole('radio', { name });
const getButton = (name: string | RegExp) => screen.getByRole('button', { name });
const getConfirmButton = () => getButton(/confirm/i);
const click = (element: HTMLElement) => clock.user.click(element);
function getTimes() {
  const timeGroup = screen.getByRole('radiogroup', { name: /^Preferred Time/ });
  const timeRadios = within(timeGroup).getAllByRole('radio');
  return timeRadios.map(({ textContent }) => textContent);
}
const expectDisabled = (element: HTMLElement) => expect(element).toHaveAttribute('aria-disabled', 'true');
const createTime = (timeOfDay: string) => `1970-01-01T${timeOfDay}:00Z`;

it('starts with the current day in the Philippines, and returns the selected day', async () => {
  await openPicker({ chosenDate: currentTime, extraScreenParams: { field: 'visit' } });
  expect(getRadio('January 12, 2030')).toBeChecked();
  expectDisabled(getRadio('January 11, 2030'));
  expect(screen.queryByLabelText('Previous month')).toBeNull();

  await click(getButton('Next month'));
  await click(getRadio('February 28, 2030'));
  await click(getConfirmButton());
  expect(onResult.mock.calls).toEqual([
    [{ field: 'visit', __selectorSource: ScreenNames.DateTimePicker, selectedDate: '2030-02-28', extraInfo: {} }],
  ]);
});

it('keeps the time block of an old home-service draft, but requires a new day', async () => {
  const timeBlock = { id: '2', description: '8AM - 10AM' };
  await openPicker({ __modifier: 'HomeService', chosenDate: '2030-01-09', extraInfo: { timeBlock } });
  expect(getTimes()).toEqual(['6AM - 8AM', '8AM - 10AM', '10AM - 12PM', '12PM - 2PM']);
  expectDisabled(getConfirmButton());
  expectDisabled(getRadio('January 12, 2030'));

  await click(getRadio('January 13, 2030'));
  await click(getConfirmButton());
  expect(onResult.mock.lastCall[0].extraInfo).toEqual({ timeBlock, extraInfo: { timeBlock } });
});

it('offers the opening hours of the selected day, and deselects a time that another day doesn’t have', async () => {
  const schedule = [{ start: '10:00 AM', end: '12:30 PM' }, {}, {}, {}, {}, {}, { start: '10:00 PM', end: '12:00 AM' }];
  await openPicker({ __modifier: 'HPExpress', schedule, allowedDays: getAllowedDaysFromHPSchedule(schedule) });
  expect(getRadio('January 13, 2030')).toBeChecked();
  expectDisabled(getRadio('January 15, 2030'));
  expect(getTimes()).toEqual(['10:00 PM', '11:00 PM']);

  await click(getRadio('11:00 PM'));
  await click(getRadio('January 14, 2030'));
  expect(getTimes()).toEqual(['10:00 AM', '11:00 AM', '12:00 PM']);
  expectDisabled(getConfirmButton());
  await click(getRadio('12:00 PM'));
  await click(getConfirmButton());
  expect(onResult.mock.lastCall[0]).toMatchObject({
    selectedDate: '2030-01-14',
    extraInfo: { timeBlock: { id: '2030-01-12T04:00:00.000Z', description: '12:00 PM' } },
  });
});

it.each([
  [{ __modifier: 'HPExpress', allowedDays: [] }, 'Failed to find selected date'],
  [
    { __modifier: 'BookingAppointment', allowedDaysObj: {}, data: { clinicid: 15, schedule: [] } },
    'This clinic has not given its hours yet.',
  ],
])('shows a message if no day can be selected: %j', async (params, message) => {
  await openPicker(params);
  expect(screen.getByRole('alert')).toHaveTextContent(message);
  expectDisabled(getConfirmButton());
});

it('opens at the next month in which a clinic can be booked, without a selected day', async () => {
  const blockedDates = { '2030-01-14': 1, '2030-01-21': 1, '2030-01-28': 1 };
  await openPicker({
    __modifier: 'BookingAppointment',
    allowedDaysObj: { 1: 1 },
    blockedDates,
    data: { clinicid: 15 },
  });
  expect(getRadio('February 4, 2030')).not.toBeChecked();
  expectDisabled(getConfirmButton());
});

it('lets an invited patient select a time for each weekday', async () => {
  const createHours = (dayofweek: number, start: string, end: string) => ({
    dayofweek,
    starttime: createTime(start),
    endtime: createTime(end),
  });
  await openPicker({
    __modifier: 'BookingAppointment',
    selectedDate: '2030-01-14',
    allowedDaysObj: { 1: 1, 3: 1 },
    blockedDates: { '2030-01-21': 1 },
    data: { clinicid: 15, schedule: [createHours(0, '09:00', '10:00'), createHours(2, '23:00', '01:00')] },
    hasInviteData: true,
    hasPreferredTime: true,
    originalInviteData: { preferredtime: '10:15' },
    extraInfo: { preferredTime_0_15: { value: '10:15 AM' } },
  });
  expect(getButton('10:15 AM')).toBeVisible();
  expectDisabled(getRadio('January 21, 2030'));
  await click(getRadio('January 16, 2030'));
  expectDisabled(getConfirmButton());

  await click(getButton('Select a preferred time'));
  await clock.advance(700);
  expect(getTimes()).toEqual(['10:15 AM', '───────', '11:00 PM', '11:30 PM']);
  await click(getRadio('───────'));
  expectDisabled(getButton('Select Time'));
  await click(getRadio('11:30 PM'));
  await click(getButton('Select Time'));

  await click(getRadio('January 23, 2030'));
  await click(getConfirmButton());
  expect(onResult.mock.lastCall[0]).toMatchObject({
    selectedDate: '2030-01-23',
    extraInfo: { preferredTime_2_15: { value: '11:30 PM', index: 3 } },
  });
});

it('returns a time of the current day in UTC, and ignores an initial time of another day', async () => {
  const selectedTime = { value: '2030-01-11T01:00:00.000Z', text: '09:00 AM' };
  await openPicker(
    { minTime: createTime('09:00'), maxTime: createTime('10:00'), selectedTime },
    ScreenNames.TimePicker,
  );
  expectDisabled(getConfirmButton());
  await click(getRadio('10:00 AM'));
  await click(getConfirmButton());
  expect(onResult.mock.lastCall[0].selectedTime).toEqual({ value: '2030-01-12T02:00:00.000Z', text: '10:00 AM' });
});

it.each([
  [{}, 48, '11:30 PM'],
  [{ interval: 45 }, 32, '11:15 PM'],
  [{ interval: -5, minTime: 'soon' }, 48, '11:30 PM'],
  [{ minTime: createTime('17:00'), maxTime: createTime('09:00') }, 0, undefined],
])('creates time slots for %j', (hours, slotCount, lastTime) => {
  const timeSlots = createTimeSlots(hours, { withLast: true });
  expect([timeSlots.length, timeSlots.at(-1)?.text]).toEqual([slotCount, lastTime]);
});

it.each([
  ['2030-01-13', { disableFuture: true }, true],
  ['2030-01-12', { disableFuture: true }, false],
  ['2029-05-01', { disableFuture: true, customMinDateId: '2029-05-02' }, true],
  ['2030-02-02', { customMaxDateId: '2030-02-01' }, true],
  ['2030-01-14', { blockedDates: { '2030-01-20': 1 } }, true],
])('checks whether %s is disabled with the rules %j', (day, rules, isDisabled) => {
  expect(getDisabledDate(day, rules)).toBe(isDisabled);
});

it('changes the year after December and before January', () => {
  const months = [incrementMonth('2029-12-15', 'add'), incrementMonth('2030-01-31', 'sub')];
  expect(months).toEqual(['2030-01-01', '2029-12-01']);
});
