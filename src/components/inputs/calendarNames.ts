const month = [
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
const day = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
const fromSunday = ['Sunday', ...day.slice(0, 6)];

const names = (days: string[]) => ({
  long: { month, day: days },
  short: { month: month.map((name) => name.slice(0, 3)), day: days.map((name) => name.slice(0, 3)) },
});

/** Day 0 is Monday, as in a clinic's schedule. */
export const Dates = names(day);

/** Day 0 is Sunday, as in the date library. */
export const DatesZeroBased = names(fromSunday);
