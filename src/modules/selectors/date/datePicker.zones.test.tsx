import { installFakeClock } from '@test/clock';
import { goTo } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen, within } from '@testing-library/react';

import { getAllowedDaysFromHPSchedule } from '@/modules/labs/branchHours';

import { getDisabledDate, incrementMonth } from '../calendar/days';
import { ScreenNames } from '../routeNames';
import { createTimeSlots } from '../time/createTimeSlots';
import { useSelectorResult } from '../useSelectorResult';

// One in the morning of Saturday, 12 January, in the Philippines.
const now = '2030-01-11T17:00:00Z';
jest.mock('@/core/clock', () => ({
  ...jest.requireActual('@/core/clock'),
  getPhilippineToday: () => require('@/core/dates/instants').toInstant('2030-01-12'),
}));

const answered = jest.fn();
let request: object;
let clock: ReturnType<typeof installFakeClock>;

function Caller() {
  request = useSelectorResult('day', answered);
  return null;
}

async function open(params: object, name: string = ScreenNames.DateTimePicker) {
  await signIn();
  answered.mockClear();
  openComponent(Caller);
  clock = installFakeClock();
  await goTo(name, { ...request, ...params });
  await clock.advance(200);
}

const radio = (name: string) => screen.getByRole('radio', { name });
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const confirmButton = () => button(/confirm/i);
const click = (element: HTMLElement) => clock.user.click(element);
const times = () =>
  within(screen.getByRole('radiogroup', { name: /^Preferred Time/ }))
    .getAllByRole('radio')
    .map(({ textContent }) => textContent);
const expectDisabled = (element: HTMLElement) => expect(element).toHaveAttribute('aria-disabled', 'true');
const at = (time: string) => `1970-01-01T${time}:00Z`;

it('begins with the Philippine today, pages no further back, and answers the pressed day', async () => {
  await open({ chosenDate: now, extraScreenParams: { field: 'visit' } });
  expect(radio('January 12, 2030')).toBeChecked();
  expectDisabled(radio('January 11, 2030'));
  expect(screen.queryByLabelText('Previous month')).toBeNull();

  await click(button('Next month'));
  await click(radio('February 28, 2030'));
  await click(confirmButton());
  expect(answered.mock.calls).toEqual([
    [{ field: 'visit', __selectorSource: ScreenNames.DateTimePicker, selectedDate: '2030-02-28', extraInfo: {} }],
  ]);
});

it('keeps the block of an old home-service draft, but does not confirm its past day', async () => {
  const timeBlock = { id: '2', description: '8AM - 10AM' };
  await open({ __modifier: 'HomeService', chosenDate: '2030-01-09', extraInfo: { timeBlock } });
  expect(times()).toEqual(['6AM - 8AM', '8AM - 10AM', '10AM - 12PM', '12PM - 2PM']);
  expectDisabled(confirmButton());
  expectDisabled(radio('January 12, 2030'));

  await click(radio('January 13, 2030'));
  await click(confirmButton());
  expect(answered.mock.lastCall[0].extraInfo).toEqual({ timeBlock, extraInfo: { timeBlock } });
});

it('offers a branch’s hours of each day, Sundays too, and drops a block that the next day lacks', async () => {
  const schedule = [{ start: '10:00 AM', end: '12:30 PM' }, {}, {}, {}, {}, {}, { start: '10:00 PM', end: '12:00 AM' }];
  await open({ __modifier: 'HPExpress', schedule, allowedDays: getAllowedDaysFromHPSchedule(schedule) });
  expect(radio('January 13, 2030')).toBeChecked();
  expectDisabled(radio('January 15, 2030'));
  expect(times()).toEqual(['10:00 PM', '11:00 PM']);

  await click(radio('11:00 PM'));
  await click(radio('January 14, 2030'));
  expect(times()).toEqual(['10:00 AM', '11:00 AM', '12:00 PM']);
  expectDisabled(confirmButton());
  await click(radio('12:00 PM'));
  await click(confirmButton());
  expect(answered.mock.lastCall[0]).toMatchObject({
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
])('says so where no day can be chosen: %j', async (params, words) => {
  await open(params);
  expect(screen.getByRole('alert')).toHaveTextContent(words);
  expectDisabled(confirmButton());
});

it('opens on the month in which a clinic can be booked again, and chooses no day', async () => {
  const blockedDates = { '2030-01-14': 1, '2030-01-21': 1, '2030-01-28': 1 };
  await open({ __modifier: 'BookingAppointment', allowedDaysObj: { 1: 1 }, blockedDates, data: { clinicid: 15 } });
  expect(radio('February 4, 2030')).not.toBeChecked();
  expectDisabled(confirmButton());
});

it('asks an invited patient for a time on each weekday of the clinic', async () => {
  const hours = (dayofweek: number, from: string, to: string) => ({ dayofweek, starttime: at(from), endtime: at(to) });
  await open({
    __modifier: 'BookingAppointment',
    selectedDate: '2030-01-14',
    allowedDaysObj: { 1: 1, 3: 1 },
    blockedDates: { '2030-01-21': 1 },
    data: { clinicid: 15, schedule: [hours(0, '09:00', '10:00'), hours(2, '23:00', '01:00')] },
    hasInviteData: true,
    hasPreferredTime: true,
    originalInviteData: { preferredtime: '10:15' },
    extraInfo: { preferredTime_0_15: { value: '10:15 AM' } },
  });
  expect(button('10:15 AM')).toBeVisible();
  expectDisabled(radio('January 21, 2030'));
  await click(radio('January 16, 2030'));
  expectDisabled(confirmButton());

  await click(button('Select a preferred time'));
  await clock.advance(700);
  expect(times()).toEqual(['10:15 AM', '───────', '11:00 PM', '11:30 PM']);
  await click(radio('───────'));
  expectDisabled(button('Select Time'));
  await click(radio('11:30 PM'));
  await click(button('Select Time'));

  await click(radio('January 23, 2030'));
  await click(confirmButton());
  expect(answered.mock.lastCall[0]).toMatchObject({
    selectedDate: '2030-01-23',
    extraInfo: { preferredTime_2_15: { value: '11:30 PM', index: 3 } },
  });
});

it('answers a time of today with its true instant, and not one of an earlier day', async () => {
  const selectedTime = { value: '2030-01-11T01:00:00.000Z', text: '09:00 AM' };
  await open({ minTime: at('09:00'), maxTime: at('10:00'), selectedTime }, ScreenNames.TimePicker);
  expectDisabled(confirmButton());
  await click(radio('10:00 AM'));
  await click(confirmButton());
  expect(answered.mock.lastCall[0].selectedTime).toEqual({ value: '2030-01-12T02:00:00.000Z', text: '10:00 AM' });
});

it.each([
  [{}, 48, '11:30 PM'],
  [{ interval: 45 }, 32, '11:15 PM'],
  [{ interval: -5, minTime: 'soon' }, 48, '11:30 PM'],
  [{ minTime: at('17:00'), maxTime: at('09:00') }, 0, undefined],
])('divides a day by %j', (hours, count, last) => {
  const slots = createTimeSlots(hours, { withLast: true });
  expect([slots.length, slots.at(-1)?.text]).toEqual([count, last]);
});

it.each([
  ['2030-01-13', { disableFuture: true }, true],
  ['2030-01-12', { disableFuture: true }, false],
  ['2029-05-01', { disableFuture: true, customMinDateId: '2029-05-02' }, true],
  ['2030-02-02', { customMaxDateId: '2030-02-01' }, true],
  ['2030-01-14', { blockedDates: { '2030-01-20': 1 } }, true],
])('judges %s under %j', (day, rules, disabled) => expect(getDisabledDate(day, rules)).toBe(disabled));

it('pages over the turn of the year', () => {
  const months = [incrementMonth('2029-12-15', 'add'), incrementMonth('2030-01-31', 'sub')];
  expect(months).toEqual(['2030-01-01', '2029-12-01']);
});
