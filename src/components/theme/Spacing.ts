/**
 * Gives six distances, from 3 to 25, for uses such as padding.
 */
export const Spacing = { TINY: 3, SMALL: 6, MEDIUM: 10, BASE: 15, LARGE: 20, EXTRALARGE: 25 };
