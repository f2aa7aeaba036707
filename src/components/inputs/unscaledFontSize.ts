import { getTextScale } from '../text/StyledText';

/** Returns a font size for inputs, whose text has the same size whatever the phone's font-size setting. */
export const getUnscaledFontSize = (fontSize: number) => fontSize / getTextScale();
