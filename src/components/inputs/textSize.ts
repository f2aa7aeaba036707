import { PixelRatio } from 'react-native';

import { MAX_FONT_SIZE_MULTIPLIER } from '../text/StyledText';

/** A size for inputs, whose text stays as it is whatever the phone's font-size setting. */
export const unscaled = (fontSize: number) => fontSize / Math.min(PixelRatio.getFontScale(), MAX_FONT_SIZE_MULTIPLIER);
