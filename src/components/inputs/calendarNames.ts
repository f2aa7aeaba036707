const monthNames = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];
const daysFromMonday = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
const daysFromSunday = ['Sunday', ...daysFromMonday.slice(0, 6)];

const shorten = (names: string[]) => names.map((name) => name.slice(0, 3));

const createCalendarNames = (dayNames: string[]) => ({
  long: { month: monthNames, day: dayNames },
  short: { month: shorten(monthNames), day: shorten(dayNames) },
});

/** Day 0 is Monday, as in the schedules of clinics. */
export const Dates = createCalendarNames(daysFromMonday);

/** Day 0 is Sunday, as in the date library. */
export const DatesZeroBased = createCalendarNames(daysFromSunday);
