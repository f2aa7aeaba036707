/** Opening it only brings the app to the front. */
export const appURL = 'tessaline://';
