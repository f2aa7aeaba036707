import { withTimezoneNote } from '@/core/dates/philippineTime';

import { filterCityList } from '../cityFilter';
import { clinicsByTypeFilter, groupDoctorClinicSchedules, groupSingleDoctorSchedules } from './clinicGroups';
import { getScheduleOfDay } from './clinicHours';
import { filterDOWMap, mapClinicBlockedSchedulesByDate, mapToDOW, unionDOWMap } from './dayMaps';
import { clinicTimeScheduleToDayText, mapMultipleScheduleToDayPartString } from './dayParts';
import { adjustBookingDayToDateDay, adjustDateDayToBookingDay, getDateDiff, getDayGap, ymdToISO } from './weekdays';

const hours = (dayofweek: number, from: string, to: string) => ({
  dayofweek,
  starttime: `1970-01-01T${from}:00.000Z`,
  endtime: `1970-01-01T${to}:00.000Z`,
});
const monday = 0;
const sunday = 6;

const clinic = (
  clinicid: number,
  offers: { virtual?: true; onsite?: true; visible?: false },
  ...schedule: ReturnType<typeof hours>[]
) => ({
  clinicid,
  name: `Clinic ${clinicid}`,
  visible: true,
  virtual: false,
  onsite: false,
  schedule,
  ...offers,
});

it.each([
  // Sunday evening in UTC and in New York, Monday morning in the Philippines.
  ['2024-03-03T23:30:00Z', ['9:00 AM to 12:00 PM', '1:30 PM to 5:00 PM']],
  ['2024-03-03T15:59:00Z', ['8:00 AM to 10:00 AM']],
  ['2024-03-04T16:00:00Z', []],
])('gives the hours of the Philippine day: %s', (date, expected) => {
  const morning = hours(monday, '09:00', '12:00');
  const unset = { dayofweek: monday, starttime: '', endtime: '' };
  const schedule = [unset, hours(monday, '13:30', '17:00'), morning, morning, hours(sunday, '08:00', '10:00')];
  expect(getScheduleOfDay(schedule, date)).toEqual(expected.map((hours) => withTimezoneNote(hours)));
});

it.each([
  ['09:00', '20:00', ['Morning', 'Afternoon', 'Evening']],
  ['08:00', '12:00', ['Morning']],
  ['08:00', '18:00', ['Morning', 'Afternoon']],
  ['02:00', '10:00', ['Morning']],
  ['02:00', '04:00', ['Evening']],
  ['12:00', '18:00', ['Afternoon']],
  ['17:00', '01:00', ['Afternoon', 'Evening']],
  ['19:00', '22:00', ['Evening']],
])('a clinic that is open from %s to %s is open in the %s', (from, to, parts) => {
  expect(clinicTimeScheduleToDayText(hours(monday, from, to))).toEqual(parts);
});

it('names each part of the day once, in order', () => {
  const schedule = [hours(monday, '02:00', '03:00'), hours(monday, '06:00', '09:00'), hours(sunday, '07:00', '08:00')];
  expect(mapMultipleScheduleToDayPartString(schedule)).toEqual(['Morning', 'Evening']);
});

it('turns weekdays both ways', () => {
  const days = [0, 1, 2, 3, 4, 5, 6];
  expect(days.map(adjustDateDayToBookingDay)).toEqual([6, 0, 1, 2, 3, 4, 5]);
  expect(days.map(adjustDateDayToBookingDay).map(adjustBookingDayToDateDay)).toEqual(days);
  expect([getDayGap(5, 1), getDayGap(2, 2), getDayGap(1, 5)]).toEqual([3, 0, 4]);
  expect(ymdToISO(2024, 3, 7)).toBe('2024-03-07');
  expect(getDateDiff('2024-03-07T12:00:00Z', '2024-03-05T13:00:00Z', 'day')).toBe(1);
});

it('leaves the clinics that can be booked on each day', () => {
  const first = clinic(12, {}, hours(monday, '09:00', '10:00'), hours(sunday, '09:00', '10:00'));
  const second = clinic(15, {}, hours(monday, '08:00', '09:00'));
  const days = unionDOWMap(mapToDOW(first), mapToDOW(second));
  const open = filterDOWMap(days, [
    { clinicid: 12, availability: 0b0000001 },
    { clinicid: 15, availability: 0b0000001 },
  ]);
  expect(open).toEqual({
    [monday]: [
      { clinicid: 12, ...first.schedule[0] },
      { clinicid: 15, ...second.schedule[0] },
    ],
  });
  expect(mapClinicBlockedSchedulesByDate({ 12: ['2024-05-01', '2024-05-02'], 15: ['2024-05-01'] })).toEqual({
    '2024-05-01': [12, 15],
    '2024-05-02': [12],
  });
});

it('groups a doctor’s clinics by what they offer and when', () => {
  const both = clinic(
    1,
    { virtual: true, onsite: true },
    hours(monday, '09:00', '10:00'),
    hours(monday, '13:00', '14:00'),
  );
  const online = clinic(2, { virtual: true }, hours(sunday, '09:00', '10:00'));
  const shown = clinic(3, {});
  const hidden = clinic(4, { virtual: true, onsite: true, visible: false });
  const doctor = { clinics: [both, online, shown, hidden] };

  const { virtual, onsite, combined, justVisible } = groupDoctorClinicSchedules(doctor);
  expect(virtual).toEqual({
    clinics: [both, online],
    clinicIDs: [1, 2],
    schedules: [monday, monday, sunday],
    clinicObjectsByDayOfWeek: { [monday]: [both, both], [sunday]: [online] },
  });
  expect([onsite.clinicIDs, combined.clinicIDs, justVisible.clinicIDs]).toEqual([[1], [1, 2], [3]]);
  expect(combined.clinicIDsObj[2]).toBe(online);
  expect(groupSingleDoctorSchedules(doctor)).toMatchObject({
    virtual: { clinicid: [1, 2], clinicObjectsByDayOfWeek: { [sunday]: [{ clinicid: 2, name: 'Clinic 2' }] } },
    onsite: [both],
  });
  expect(doctor.clinics.filter(clinicsByTypeFilter(true))).toEqual([both, online]);
});

it.each([
  ['san jose', ['San Jose', 'San Juan']],
  ['paranaque', ['Parañaque']],
  ['PARAÑ', ['Parañaque']],
  ['(', ['Cavite (City)']],
  ['', ['San Jose', 'San Juan', 'Parañaque', 'Cavite (City)']],
])('finds cities by "%s"', (typed, expected) => {
  const cities = ['San Jose', 'San Juan', 'Parañaque', 'Cavite (City)'].map((name) => ({ name }));
  expect(cities.filter(filterCityList(typed)).map(({ name }) => name)).toEqual(expected);
});
