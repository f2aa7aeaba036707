/** The ground of lists, pills and tab strips. */
export const paleBlue = '#F3F7FC';
