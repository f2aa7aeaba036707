import { type ComponentProps, memo } from 'react';
import { PixelRatio, Text as PlatformText, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { classNames, componentStyle, type XClass } from '../classStyles';
import { Typography } from '../theme/Typography';
import { type TextClass, textClasses } from './textClasses';

/** How far the phone's font-size setting may enlarge a text. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.2;

/** How far it does enlarge them: for a width that has to hold words. */
export const textScale = () => Math.min(PixelRatio.getFontScale(), MAX_FONT_SIZE_MULTIPLIER);

export type StyledTextProps = Omit<ComponentProps<typeof PlatformText>, 'style'> & {
  /** The text classes, in order: a later one wins. */
  xClass?: XClass<TextClass>;
  style?: StyleProp<TextStyle>;
};

const lookOf = (xClass: XClass, style?: StyleProp<TextStyle>): TextStyle => ({
  fontFamily: Typography.TypeFaces.DDIN,
  ...componentStyle({ Styles: textClasses, xClass, style }),
});

const registered = new Map<string, TextStyle>();

/** Most texts have no style of their own: their few looks are registered once, which draws long lists faster. */
function registeredLook(xClass: XClass): TextStyle {
  const key = classNames(xClass).join(' ');
  const look = registered.get(key) ?? StyleSheet.create({ look: lookOf(xClass) }).look;
  registered.set(key, look);
  return look;
}

export const Text = memo(function Text({ xClass, style, ...rest }: StyledTextProps) {
  return (
    <PlatformText
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      // The first level is for the title of the page.
      aria-level={rest.role === 'heading' ? 2 : undefined}
      {...rest}
      style={style ? lookOf(xClass, style) : registeredLook(xClass)}
    />
  );
});
