import { withTimezoneNote } from '@/core/dates/philippineTime';
import {
  adjustBookingDayToDateDay,
  adjustDateDayToBookingDay,
  getDateDiff,
  getDayGap,
  ymdToISO,
} from '@/core/dates/weekdays';

import { filterCityList } from '../cityFilter';
import { clinicsByTypeFilter, groupDoctorClinicSchedules, groupSingleDoctorSchedules } from './clinicGroups';
import { getScheduleOfDay } from './clinicHours';
import { filterDOWMap, mapClinicBlockedSchedulesByDate, mapToDOW, unionDOWMap } from './dayMaps';
import { clinicTimeScheduleToDayText, mapMultipleScheduleToDayPartString } from './dayParts';

const createHours = (dayofweek: number, start: string, end: string) => ({
  dayofweek,
  starttime: `1970-01-01T${start}:00.000Z`,
  endtime: `1970-01-01T${end}:00.000Z`,
});
const monday = 0;
const sunday = 6;

const createClinic = (
  clinicid: number,
  options: { virtual?: true; onsite?: true; visible?: false },
  ...schedule: ReturnType<typeof createHours>[]
) => ({
  clinicid,
  name: `Clinic ${clinicid}`,
  visible: true,
  virtual: false,
  onsite: false,
  schedule,
  ...options,
});

it.each([
  // Sunday evening in UTC and in New York, but Monday morning in the Philippines.
  ['2024-03-03T23:30:00Z', ['9:00 AM to 12:00 PM', '1:30 PM to 5:00 PM']],
  ['2024-03-03T15:59:00Z', ['8:00 AM to 10:00 AM']],
  ['2024-03-04T16:00:00Z', []],
])('returns the opening hours on the Philippine day of %s', (date, expectedHours) => {
  const mondayMorning = createHours(monday, '09:00', '12:00');
  const mondayAfternoon = createHours(monday, '13:30', '17:00');
  const sundayMorning = createHours(sunday, '08:00', '10:00');
  const mondayWithoutHours = { dayofweek: monday, starttime: '', endtime: '' };
  const schedule = [mondayWithoutHours, mondayAfternoon, mondayMorning, mondayMorning, sundayMorning];
  expect(getScheduleOfDay(schedule, date)).toEqual(expectedHours.map((hours) => withTimezoneNote(hours)));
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
])('a clinic that is open from %s to %s is open in the %s', (start, end, expectedDayParts) => {
  expect(clinicTimeScheduleToDayText(createHours(monday, start, end))).toEqual(expectedDayParts);
});

it('lists each part of the day once and in order', () => {
  const schedule = [
    createHours(monday, '02:00', '03:00'),
    createHours(monday, '06:00', '09:00'),
    createHours(sunday, '07:00', '08:00'),
  ];
  expect(mapMultipleScheduleToDayPartString(schedule)).toEqual(['Morning', 'Evening']);
});

it('converts weekdays and dates', () => {
  const dateWeekdays = [0, 1, 2, 3, 4, 5, 6];
  const scheduleWeekdays = dateWeekdays.map(adjustDateDayToBookingDay);
  expect(scheduleWeekdays).toEqual([6, 0, 1, 2, 3, 4, 5]);
  expect(scheduleWeekdays.map(adjustBookingDayToDateDay)).toEqual(dateWeekdays);
  expect([getDayGap(5, 1), getDayGap(2, 2), getDayGap(1, 5)]).toEqual([3, 0, 4]);
  expect(ymdToISO(2024, 3, 7)).toBe('2024-03-07');
  expect(getDateDiff('2024-03-07T12:00:00Z', '2024-03-05T13:00:00Z', 'day')).toBe(1);
});

it('finds the clinics that are available or blocked on a day', () => {
  const firstClinic = createClinic(
    12,
    {},
    createHours(monday, '09:00', '10:00'),
    createHours(sunday, '09:00', '10:00'),
  );
  const secondClinic = createClinic(15, {}, createHours(monday, '08:00', '09:00'));
  const hoursByWeekday = unionDOWMap(mapToDOW(firstClinic), mapToDOW(secondClinic));
  const onlyMonday = 0b0000001;
  const availableHours = filterDOWMap(hoursByWeekday, [
    { clinicid: 12, availability: onlyMonday },
    { clinicid: 15, availability: onlyMonday },
  ]);
  expect(availableHours).toEqual({
    [monday]: [
      { clinicid: 12, ...firstClinic.schedule[0] },
      { clinicid: 15, ...secondClinic.schedule[0] },
    ],
  });
  expect(mapClinicBlockedSchedulesByDate({ 12: ['2024-05-01', '2024-05-02'], 15: ['2024-05-01'] })).toEqual({
    '2024-05-01': [12, 15],
    '2024-05-02': [12],
  });
});

it('groups a doctor’s clinics by type of consultation and by weekday', () => {
  const clinicWithBoth = createClinic(
    1,
    { virtual: true, onsite: true },
    createHours(monday, '09:00', '10:00'),
    createHours(monday, '13:00', '14:00'),
  );
  const onlineClinic = createClinic(2, { virtual: true }, createHours(sunday, '09:00', '10:00'));
  const clinicWithoutConsultations = createClinic(3, {});
  const hiddenClinic = createClinic(4, { virtual: true, onsite: true, visible: false });
  const doctor = { clinics: [clinicWithBoth, onlineClinic, clinicWithoutConsultations, hiddenClinic] };

  const { virtual, onsite, combined, justVisible } = groupDoctorClinicSchedules(doctor);
  expect(virtual).toEqual({
    clinics: [clinicWithBoth, onlineClinic],
    clinicIDs: [1, 2],
    schedules: [monday, monday, sunday],
    clinicObjectsByDayOfWeek: { [monday]: [clinicWithBoth, clinicWithBoth], [sunday]: [onlineClinic] },
  });
  expect([onsite.clinicIDs, combined.clinicIDs, justVisible.clinicIDs]).toEqual([[1], [1, 2], [3]]);
  expect(combined.clinicIDsObj[2]).toBe(onlineClinic);
  expect(groupSingleDoctorSchedules(doctor)).toMatchObject({
    virtual: { clinicid: [1, 2], clinicObjectsByDayOfWeek: { [sunday]: [{ clinicid: 2, name: 'Clinic 2' }] } },
    onsite: [clinicWithBoth],
  });
  expect(doctor.clinics.filter(clinicsByTypeFilter(true))).toEqual([clinicWithBoth, onlineClinic]);
});

it.each([
  ['san jose', ['San Jose', 'San Juan']],
  ['paranaque', ['Parañaque']],
  ['PARAÑ', ['Parañaque']],
  ['(', ['Cavite (City)']],
  ['', ['San Jose', 'San Juan', 'Parañaque', 'Cavite (City)']],
])('finds cities by "%s"', (searchText, expectedNames) => {
  const cities = [{ name: 'San Jose' }, { name: 'San Juan' }, { name: 'Parañaque' }, { name: 'Cavite (City)' }];
  const matchingCities = cities.filter(filterCityList(searchText));
  expect(matchingCities.map(({ name }) => name)).toEqual(expectedNames);
});
