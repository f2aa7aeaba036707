import { type ComponentProps, memo } from 'react';
import { PixelRatio, Text as ReactNativeText, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { componentStyle, toClassNames, type XClass } from '../classStyles';
import { Typography } from '../theme/Typography';
import { type TextClass, textClasses } from './textClasses';

/** The phone's font-size setting can't enlarge texts by more than this factor. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.2;

/**
 * Returns the factor by which texts are currently enlarged. If a text has to fit into a view, multiply the size of the
 * view by this factor.
 */
export const getTextScale = () => Math.min(PixelRatio.getFontScale(), MAX_FONT_SIZE_MULTIPLIER);

export type StyledTextProps = Omit<ComponentProps<typeof ReactNativeText>, 'style'> & {
  /** Text classes. Later classes override earlier ones. */
  xClass?: XClass<TextClass>;
  style?: StyleProp<TextStyle>;
};

const createTextStyle = (xClass: XClass, style?: StyleProp<TextStyle>): TextStyle => ({
  fontFamily: Typography.TypeFaces.DDIN,
  ...componentStyle({ Styles: textClasses, xClass, style }),
});

const cachedStyles = new Map<string, TextStyle>();

/** Returns the style for texts without a `style` prop. Caches the styles, so that long lists render faster. */
function getCachedStyle(xClass: XClass): TextStyle {
  const cacheKey = toClassNames(xClass).join(' ');
  const cachedStyle = cachedStyles.get(cacheKey);
  if (cachedStyle) return cachedStyle;

  const { textStyle } = StyleSheet.create({ textStyle: createTextStyle(xClass) });
  cachedStyles.set(cacheKey, textStyle);
  return textStyle;
}

/**
 * The app's text component. The store imports this file through the tables of texts, so this file must not import the
 * store or `logging.ts`.
 */
export const Text = memo(function Text({ xClass, style, ...textProps }: StyledTextProps) {
  return (
    <ReactNativeText
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      // Level 1 is reserved for the page title.
      aria-level={textProps.role === 'heading' ? 2 : undefined}
      {...textProps}
      style={style ? createTextStyle(xClass, style) : getCachedStyle(xClass)}
    />
  );
});
