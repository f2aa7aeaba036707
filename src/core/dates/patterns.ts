/** The patterns for dates and times that the patient sees. */
export const dateFormat = 'MMMM D, YYYY';
export const dateFormatShortMonth = 'MMM D, YYYY';
export const timeFormat = 'h:mm A';
export const dateWithTimeFormat = 'MMM D, YYYY h:mm A';
export const dayDateShortHandFormat = 'ddd, MMM D, YYYY';
/** Identifies a day in a calendar. The patient doesn't see this format. */
export const calendarDateFormat = 'YYYY-MM-DD';
