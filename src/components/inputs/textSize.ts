import { PixelRatio } from 'react-native';

/** A size for inputs, whose text doesn't grow with the phone's font-size setting. */
export const unscaled = (fontSize: number) => fontSize / PixelRatio.getFontScale();
