import { type ComponentType, type ReactNode, useId } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { logPress } from '@/core/logging/logging';

import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type SystemCheckboxProps = {
  /** Any truthy value ticks the checkbox. */
  value?: unknown;
  onPress?: () => void;
  disabled?: boolean;
  /** A text, which can contain links. */
  checkboxLabel?: ReactNode;
  labelTextProps?: StyledTextProps;
  /** Rendered above the label. Gets all props of the checkbox. */
  component?: ComponentType<SystemCheckboxProps>;
  /** Rendered below the label. */
  nodeElement?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  boxContainerStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Identifies the checkbox in analytics. Presses of a checkbox without an ID aren't logged. */
  analyticsID?: string;
  /** The `field` props of `useErrorAria`, which connect the checkbox with its error message. */
  errorAriaProps?: object;
};

/** A checkbox with a label. The whole row can be pressed. */
export function SystemCheckbox(props: SystemCheckboxProps) {
  const { value, onPress, disabled, checkboxLabel, nodeElement, analyticsID, component: ExtraContent } = props;
  const labelID = useId();
  const handlePress = () => {
    logPress(analyticsID);
    onPress?.();
  };
  return (
    // Only the box has the role of a checkbox, so that screen readers also reach links in the label.
    <Touchable
      role="none"
      accessible={false}
      focusable={false}
      disabled={disabled}
      onPress={handlePress}
      style={[styles.row, props.containerStyle]}
    >
      <Pressable
        role="checkbox"
        aria-checked={Boolean(value)}
        aria-labelledby={labelID}
        {...props.errorAriaProps}
        disabled={disabled}
        onPress={handlePress}
        style={[styles.box, !!value && styles.ticked, props.boxContainerStyle]}
      >
        {!!value && <Icon name="check" size={16} color={Theme.Colors.brand.white} />}
      </Pressable>
      {!!(ExtraContent || checkboxLabel || nodeElement) && (
        <View nativeID={labelID} style={props.contentContainerStyle ?? styles.content}>
          {ExtraContent && <ExtraContent {...props} />}
          {!!checkboxLabel && (
            <Text xClass="Body1" {...props.labelTextProps}>
              {checkboxLabel}
            </Text>
          )}
          {nodeElement}
        </View>
      )}
    </Touchable>
  );
}

const { gray200, dodgerblue } = Theme.Colors.brand;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 36 },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 20,
    height: 20,
    borderWidth: 1,
    borderRadius: 3,
    borderColor: gray200,
  },
  ticked: { borderWidth: 0, backgroundColor: dodgerblue },
  content: { flex: 1, marginStart: Theme.Spacing.MEDIUM },
});
