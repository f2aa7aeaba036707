export const profileColors = { unverified: '#FF5825', unverifiedLight: '#FFAD94', verified: '#61BEFF' };
