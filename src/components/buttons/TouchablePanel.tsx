import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '../busy/ActivityIndicator';
import { componentStyle, multipleStyleExtractor, type XClass } from '../classStyles';
import { Text, textScale } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';
import { type ButtonClass, componentClasses } from './buttonClasses';
import { buttonStyles, labelStyles, panelStyles } from './buttonStyles';
import { SafeAreaBottom } from './SafeAreaBottom';
import { Touchable, type TouchableProps } from './Touchable';
import { type PressProps, type TouchablePanelRef, usePress } from './usePress';

const tables = { button: buttonStyles, panel: panelStyles, text: labelStyles };

type LabelProps = {
  title?: string | null;
  textStyle?: StyleProp<TextStyle>;
  /** Text classes that lie under the look of the label. */
  textClass?: XClass<TextClass>;
  numberOfLines?: number;
};

export type TouchablePanelProps = Omit<TouchableProps, 'onPress' | 'ref'> &
  LabelProps &
  PressProps & {
    ref?: Ref<TouchablePanelRef>;
    __type?: keyof typeof tables;
    xClass?: XClass<ButtonClass>;
    /** Applied last, over the classes. */
    style?: StyleProp<ViewStyle>;
    includeDefaultStyle?: boolean;
    /** Draws the children alone, in the given style alone. */
    plainMode?: boolean;
    /** Drawn first, also while loading. */
    headChildren?: ReactNode;
    loadingColor?: string;
    /** Lets the touchable's colour run down to the edge of the screen. */
    includeSafeAreaBottom?: boolean;
  };

/** A touchable whose look is chosen by named classes. */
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
  ...rest
}: TouchablePanelProps) {
  const press = usePress({ onPress, onPressAcceptArgs, onlyOnce, isLoading }, ref);
  const [own = [], ownLabel = []] = multipleStyleExtractor(componentClasses, xClass, [__type, 'text']);
  const look = plainMode ? style : componentStyle({ Styles: tables[__type], xClass: own, style, includeDefaultStyle });
  const showsSpinner = isLoading && __type === 'button';

  const labelLook = componentStyle({ Styles: labelStyles, xClass: ownLabel, style: textStyle, includeDefaultStyle });
  const label = !plainMode && !!title && (
    <Text xClass={textClass} style={labelLook} numberOfLines={numberOfLines ?? linesThatFit(look, labelLook)}>
      {title}
    </Text>
  );
  const spinnerColor = loadingColor ?? (plainMode ? undefined : labelLook.color);
  const content = (
    <>
      {headChildren}
      {showsSpinner ? (
        <Busy label={label}>
          <ActivityIndicator showLogo={false} color={spinnerColor} />
        </Busy>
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
      aria-label={showsSpinner && title ? title : undefined}
      {...rest}
      style={look}
      onPress={press}
    >
      {includeSafeAreaBottom ? (
        <>
          <View style={boxOf(look)}>{content}</View>
          <SafeAreaBottom />
        </>
      ) : (
        content
      )}
    </Touchable>
  );
}

/** The unseen label keeps the touchable's size, so that it doesn't jump at a press. */
function Busy({ label, children }: { label: ReactNode; children: ReactNode }) {
  if (!label) return children;
  return (
    <View style={styles.busy}>
      <View aria-hidden style={styles.unseen}>
        {label}
      </View>
      <View style={styles.spinner}>{children}</View>
    </View>
  );
}

/** A long label is cut at the edge of a touchable of fixed height, not drawn over it. */
function linesThatFit(look: StyleProp<ViewStyle>, { fontSize = 16 }: TextStyle): number | undefined {
  const { height } = StyleSheet.flatten(look) ?? {};
  const line = 1.2 * fontSize * textScale();
  return typeof height === 'number' ? Math.max(1, Math.floor(height / line)) : undefined;
}

/** The box in which a label keeps its place while the touchable grows over the bottom strip. */
function boxOf(look: StyleProp<ViewStyle>): ViewStyle {
  const { height, minHeight, alignItems, justifyContent } = StyleSheet.flatten(look) ?? {};
  return { height, minHeight, alignItems, justifyContent };
}

const styles = StyleSheet.create({
  busy: { flexShrink: 1 },
  unseen: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
