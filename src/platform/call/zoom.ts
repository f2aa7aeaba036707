/** This service is for phones only. */
export const isZoomAllowed = (): boolean => false;

export function loadZoom(): typeof import('@zoom/react-native-videosdk') {
  throw new Error('A browser has no Zoom.');
}
