/**
 * `cover` crops the video to fill the area, and `contain` shows all of it.
 */
export type VideoStillProps = { uri: string; contentFit: 'cover' | 'contain'; onError?: () => void };
