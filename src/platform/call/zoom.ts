/** Always false, because Zoom's package only works on phones. */
export const isZoomAllowed = (): boolean => false;

export function loadZoom(): typeof import('@zoom/react-native-videosdk') {
  throw new Error('A browser has no Zoom.');
}
