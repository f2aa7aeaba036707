/*
 * Draws a pressable row with a circle and an optional block of texts. It keeps no state: a press
 * only calls `onPress`, and the dot appears when the parent passes `selected`. The same selected
 * and disabled flags go to the row, to the circle or its replacement, and to the component above
 * the label, so that custom parts can follow the state.
 */
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { renderNodeOrComponent } from '../renderNodeOrComponent';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

type RadioState = { selected?: boolean; disabled?: boolean };

export type RadioSelectionProps = RadioState & {
  onPress?: () => void;
  label?: ReactNode;
  labelTextProps?: StyledTextProps;
  /** Rendered above the label. */
  labelComponent?: ReactNode | ComponentType<RadioState>;
  /**
   * Only rendered together with a `label` or `labelComponent`, because it is inside their block.
   */
  subtitle?: ReactNode;
  /** Places the circle to the right of the label. */
  inverted?: boolean;
  /** Replaces the circle. */
  radioComponent?: ComponentType<RadioState>;
  /**
   * Replaces the row styles instead of extending them. That includes the reversed direction of
   * `inverted`, so a caller who sets this has to lay out the row as well.
   */
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Comes last in the style list, so it can override the margin between the circle and the texts.
   */
  contentStyle?: StyleProp<ViewStyle>;
};

/** A radio button with a label. The whole row can be pressed. */
export function RadioSelection(props: RadioSelectionProps) {
  const {
    selected: isSelected,
    disabled: isDisabled,
    label,
    labelComponent,
    subtitle,
    radioComponent: Circle = RadioCircle,
  } = props;
  // The circle is the first child in both layouts. `inverted` reverses the direction of the row
  // and moves the gap to the other side of the texts, so the margin stays between them and the
  // circle.
  return (
    <Touchable
      role="radio"
      aria-checked={Boolean(isSelected)}
      disabled={isDisabled}
      onPress={props.onPress}
      style={props.containerStyle ?? [styles.row, props.inverted && styles.inverted]}
    >
      <Circle selected={isSelected} disabled={isDisabled} />
      {!!(label || labelComponent) && (
        <View style={[styles.content, props.inverted ? styles.leftContent : styles.rightContent, props.contentStyle]}>
          {renderNodeOrComponent(labelComponent, { selected: isSelected, disabled: isDisabled })}
          {!!label && (
            <Text xClass="Body1" {...props.labelTextProps}>
              {label}
            </Text>
          )}
          {!!subtitle && <Text xClass="Body3">{subtitle}</Text>}
        </View>
      )}
    </Touchable>
  );
}

const RadioCircle = ({ selected }: RadioState) => (
  <View style={styles.circle}>{!!selected && <View style={styles.dot} />}</View>
);

const { dodgerblue } = Theme.Colors.brand;

/**
 * The circle is 18 wide with a border of 1 on both sides, which leaves 16 inside. The dot of 14 is
 * centred in it, with a gap of 1 all around.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 36, paddingVertical: 4 },
  inverted: { flexDirection: 'row-reverse' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 18,
    height: 18,
    borderWidth: 1,
    borderRadius: 9,
    borderColor: dodgerblue,
  },
  dot: { width: 14, height: 14, borderRadius: 7, backgroundColor: dodgerblue },
  content: { flex: 1 },
  rightContent: { marginStart: Theme.Spacing.MEDIUM },
  leftContent: { marginEnd: Theme.Spacing.MEDIUM },
});
