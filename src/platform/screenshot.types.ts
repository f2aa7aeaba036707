/** refused: by the person. unavailable: the phone couldn't even be asked. */
export type ScreenshotOutcome = 'saved' | 'refused' | 'unavailable';
