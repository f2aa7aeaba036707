/** How the app writes dates and times. */
export const dateFormat = 'MMMM D, YYYY';
export const dateFormatShortMonth = 'MMM D, YYYY';
export const timeFormat = 'h:mm A';
export const dateWithTimeFormat = 'MMM D, YYYY h:mm A';
export const dayDateShortHandFormat = 'ddd, MMM D, YYYY';
/** The id of a day in calendars. */
export const calendarDateFormat = 'YYYY-MM-DD';
