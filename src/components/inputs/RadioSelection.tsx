import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { renderNodeOrComponent } from '../renderNodeOrComponent';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

type MarkProps = { selected?: boolean; disabled?: boolean };

export type RadioSelectionProps = MarkProps & {
  onPress?: () => void;
  label?: ReactNode;
  labelTextProps?: StyledTextProps;
  /** Drawn before the label. */
  labelComponent?: ReactNode | ComponentType<MarkProps>;
  subtitle?: ReactNode;
  /** The mark stands at the right. */
  inverted?: boolean;
  /** Drawn in place of the mark. */
  radioComponent?: ComponentType<MarkProps>;
  /** Takes the place of the row's own style. */
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
};

/** The app's radio button. The whole row takes the press. */
export function RadioSelection(props: RadioSelectionProps) {
  const { selected, disabled, label, labelComponent, subtitle, radioComponent: Mark = RadioMark } = props;
  return (
    <Touchable
      role="radio"
      aria-checked={Boolean(selected)}
      disabled={disabled}
      onPress={props.onPress}
      style={props.containerStyle ?? [styles.row, props.inverted && styles.inverted]}
    >
      <Mark selected={selected} disabled={disabled} />
      {!!(label || labelComponent) && (
        <View style={[styles.content, props.inverted ? styles.before : styles.after, props.contentStyle]}>
          {renderNodeOrComponent(labelComponent, { selected, disabled })}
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

const RadioMark = ({ selected }: MarkProps) => (
  <View style={styles.ring}>{!!selected && <View style={styles.dot} />}</View>
);

const { dodgerblue } = Theme.Colors.brand;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 36, paddingVertical: 4 },
  inverted: { flexDirection: 'row-reverse' },
  ring: {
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
  after: { marginStart: Theme.Spacing.MEDIUM },
  before: { marginEnd: Theme.Spacing.MEDIUM },
});
