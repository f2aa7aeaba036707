import { getTextScale } from '../text/StyledText';

/**
 * Returns the font size for a text input. Cancels out the phone's font-size setting, so that the text always has the
 * given size.
 */
export const undoSystemFontScale = (fontSize: number) => fontSize / getTextScale();
