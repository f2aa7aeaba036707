/** Opening this URL brings the app to the front and does nothing else. */
export const appURL = 'tessaline://';
