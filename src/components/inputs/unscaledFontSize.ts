import { textScale } from '../text/StyledText';

/** A size for inputs, whose text stays as it is whatever the phone's font-size setting. */
export const unscaledFontSize = (fontSize: number) => fontSize / textScale();
