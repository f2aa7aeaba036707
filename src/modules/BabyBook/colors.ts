/** The background of lists, pills and tab bars. */
export const paleBlue = '#F3F7FC';
