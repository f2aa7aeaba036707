import { type ComponentType, type ReactNode, useId } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { logPress } from '@/core/logging/logging';

import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type SystemCheckboxProps = {
  /** Ticked when it is anything but empty, 0 or false. */
  value?: unknown;
  onPress?: () => void;
  disabled?: boolean;
  /** A text, or texts with links among them. */
  checkboxLabel?: ReactNode;
  labelTextProps?: StyledTextProps;
  /** Drawn before the label. */
  component?: ComponentType<SystemCheckboxProps>;
  /** Drawn under the label. */
  nodeElement?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  boxContainerStyle?: StyleProp<ViewStyle>;
  /** Takes the place of the label's own room. */
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Under which name a press is counted. */
  analyticsID?: string;
  /** Ties the box to an error that is shown beside it. */
  errorTie?: object;
};

/** The app's tick box. The whole row takes the press. */
export function SystemCheckbox(props: SystemCheckboxProps) {
  const { value, onPress, disabled, checkboxLabel, nodeElement, analyticsID, component: Content } = props;
  const labelID = useId();
  const press = () => {
    logPress(analyticsID);
    onPress?.();
  };
  return (
    // The role is the box's alone, so that links in the label can be reached too.
    <Touchable
      role="none"
      accessible={false}
      focusable={false}
      disabled={disabled}
      onPress={press}
      style={[styles.row, props.containerStyle]}
    >
      <Pressable
        role="checkbox"
        aria-checked={Boolean(value)}
        aria-labelledby={labelID}
        {...props.errorTie}
        disabled={disabled}
        onPress={press}
        style={[styles.box, !!value && styles.ticked, props.boxContainerStyle]}
      >
        {!!value && <Icon name="check" size={16} color={Theme.Colors.brand.white} />}
      </Pressable>
      {!!(Content || checkboxLabel || nodeElement) && (
        <View nativeID={labelID} style={props.contentContainerStyle ?? styles.content}>
          {Content && <Content {...props} />}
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
