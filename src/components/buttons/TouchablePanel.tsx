import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { componentStyle, multipleStyleExtractor, type XClass } from '../classStyles';
import { getTextScale, Text } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';
import { type ButtonClass, componentClasses } from './buttonClasses';
import { buttonStyles, labelStyles, panelStyles } from './buttonStyles';
import { SafeAreaBottom } from './SafeAreaBottom';
import { Touchable, type TouchableProps } from './Touchable';
import { type PressProps, type TouchablePanelRef, usePress } from './usePress';

const stylesByType = { button: buttonStyles, panel: panelStyles, text: labelStyles };

type LabelProps = {
  title?: string | null;
  textStyle?: StyleProp<TextStyle>;
  /** Text classes for the label. If a button class in `xClass` also styles the label, the button class wins. */
  textClass?: XClass<TextClass>;
  numberOfLines?: number;
};

export type TouchablePanelProps = Omit<TouchableProps, 'onPress' | 'ref'> &
  LabelProps &
  PressProps & {
    ref?: Ref<TouchablePanelRef>;
    __type?: keyof typeof stylesByType;
    xClass?: XClass<ButtonClass>;
    /** Overrides the styles from `xClass`. */
    style?: StyleProp<ViewStyle>;
    includeDefaultStyle?: boolean;
    /** Renders the children without a label, and without the styles from `xClass`. */
    plainMode?: boolean;
    /** Rendered before the label, even while the button is loading. */
    headChildren?: ReactNode;
    loadingColor?: string;
    /** Adds space below the content, so that the touchable reaches down to the edge of the screen. */
    includeSafeAreaBottom?: boolean;
  };

/** A touchable with a label. The names in `xClass` select the styles of both. */
export function TouchablePanel({
  ref,
  __type = 'button',
  xClass,
  style,
  includeDefaultStyle,
  plainMode = false,
  title,
  textStyle,
  textClass,
  numberOfLines,
  headChildren,
  children,
  onPress,
  onPressAcceptArgs,
  onlyOnce,
  isLoading = false,
  loadingColor,
  includeSafeAreaBottom,
  ...touchableProps
}: TouchablePanelProps) {
  const handlePress = usePress({ onPress, onPressAcceptArgs, onlyOnce, isLoading }, ref);

  const [panelStyleNames = [], labelStyleNames = []] = multipleStyleExtractor(componentClasses, xClass, [
    __type,
    'text',
  ]);
  const panelStyle = plainMode
    ? style
    : componentStyle({ Styles: stylesByType[__type], xClass: panelStyleNames, style, includeDefaultStyle });
  const labelStyle = componentStyle({
    Styles: labelStyles,
    xClass: labelStyleNames,
    style: textStyle,
    includeDefaultStyle,
  });

  const label = !plainMode && !!title && (
    <Text xClass={textClass} style={labelStyle} numberOfLines={numberOfLines ?? getMaxLines(panelStyle, labelStyle)}>
      {title}
    </Text>
  );
  const hasSpinner = isLoading && __type === 'button';
  const spinnerColor = loadingColor ?? (plainMode ? undefined : labelStyle.color);
  const content = (
    <>
      {headChildren}
      {hasSpinner ? (
        <SpinnerContainer label={label}>
          <ActivityIndicator showLogo={false} color={spinnerColor} />
        </SpinnerContainer>
      ) : (
        <>
          {label}
          {children}
        </>
      )}
    </>
  );

  return (
    <Touchable
      aria-busy={isLoading || undefined}
      aria-label={hasSpinner && title ? title : undefined}
      {...touchableProps}
      style={panelStyle}
      onPress={handlePress}
    >
      {includeSafeAreaBottom ? (
        <>
          <View style={getContentStyle(panelStyle)}>{content}</View>
          <SafeAreaBottom />
        </>
      ) : (
        content
      )}
    </Touchable>
  );
}

/** Keeps the label as an invisible placeholder, so that the button doesn't change its size while it is loading. */
function SpinnerContainer({ label, children }: { label: ReactNode; children: ReactNode }) {
  if (!label) return children;
  return (
    <View style={styles.spinnerContainer}>
      <View aria-hidden style={styles.invisibleLabel}>
        {label}
      </View>
      <View style={styles.spinner}>{children}</View>
    </View>
  );
}

function getMaxLines(panelStyle: StyleProp<ViewStyle>, { fontSize = 16 }: TextStyle): number | undefined {
  const { height } = StyleSheet.flatten(panelStyle) ?? {};
  if (typeof height !== 'number') return undefined;
  const lineHeight = 1.2 * fontSize * getTextScale();
  return Math.max(1, Math.floor(height / lineHeight));
}

/** Returns the panel's height and alignment for the view with its content, which is above the safe area. */
function getContentStyle(panelStyle: StyleProp<ViewStyle>): ViewStyle {
  const { height, minHeight, alignItems, justifyContent } = StyleSheet.flatten(panelStyle) ?? {};
  return { height, minHeight, alignItems, justifyContent };
}

const styles = StyleSheet.create({
  spinnerContainer: { flexShrink: 1 },
  invisibleLabel: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
