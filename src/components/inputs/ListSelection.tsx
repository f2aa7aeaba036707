import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { logPress } from '@/core/logging/logging';

import { Touchable } from '../buttons/Touchable';
import { renderNodeOrComponent } from '../renderNodeOrComponent';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type ListSelectionProps<Value = unknown> = {
  /** The selected value. Only a row with a value shows the link `actionTitle`. */
  value?: Value | null;
  title?: ReactNode;
  /** Shown if there is neither a value nor a title. */
  placeHolder?: ReactNode;
  subtitle?: ReactNode | (() => ReactNode);
  /** Replaces the title and subtitle. */
  textContent?: ReactNode;
  titleTextProps?: StyledTextProps;
  subtitleTextProps?: StyledTextProps;
  icon?: ReactNode | ComponentType;
  hideIcon?: boolean;
  iconAreaStyle?: StyleProp<ViewStyle>;
  onPress?(value?: Value | null): void;
  /** Text of a link beside the value, such as "Change". */
  actionTitle?: ReactNode;
  actionOnPress?(value?: Value | null): void;
  valid?: boolean | null;
  /** False marks the row as required. */
  optional?: boolean;
  /** Only changes the style. `onPress` is still called. */
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Identifies the row in analytics. Presses of a row without an ID aren't logged. */
  analyticsID?: string;
  /** The `field` props of `useErrorAria`, which connect the row with its error message. */
  errorAriaProps?: object;
  children?: ReactNode;
};

/** A row that shows the selected value or a placeholder. */
export function ListSelection<Value>(props: ListSelectionProps<Value>) {
  const { value, valid, onPress, actionOnPress, analyticsID } = props;
  const hasValue = value != null;
  // Analytics also counts the presses of a row without a press handler.
  const isPressable = Boolean(onPress || analyticsID);
  const handlePress = () => {
    logPress(analyticsID);
    onPress?.(value);
  };
  return (
    <View style={[styles.frame, getStateStyle(props), props.containerStyle]}>
      <View style={styles.row}>
        {/* The link isn't inside this button, because screen readers skip a button inside another one. */}
        <Touchable
          aria-invalid={valid === false || undefined}
          {...props.errorAriaProps}
          onPress={isPressable ? handlePress : undefined}
          style={styles.body}
        >
          {!props.hideIcon && (
            <View style={props.iconAreaStyle ?? styles.icon}>{renderNodeOrComponent(props.icon, {})}</View>
          )}
          <View style={styles.texts}>{props.textContent ?? <TitleAndSubtitle {...props} />}</View>
        </Touchable>
        {hasValue && !!props.actionTitle && (
          <Touchable onPress={actionOnPress && (() => actionOnPress(value))} style={styles.action}>
            <Text xClass="Hyperlink3">{props.actionTitle}</Text>
          </Touchable>
        )}
      </View>
      {props.children}
    </View>
  );
}

function getStateStyle({ value, valid, disabled }: ListSelectionProps) {
  if (valid === false) return styles.invalid;
  if (disabled) return styles.disabled;
  return value == null ? undefined : styles.filled;
}

function TitleAndSubtitle(props: ListSelectionProps) {
  const { value, title, placeHolder, subtitle, valid, optional } = props;
  const hasValue = value != null;
  const isInvalid = valid === false;
  const isRequired = optional === false;
  const hasStar = isRequired && !hasValue;
  const hasRequiredHint = isRequired && isInvalid;
  const visiblePlaceHolder = hasValue ? '' : placeHolder;
  return (
    <>
      <Text xClass={isInvalid ? errorTitleClasses : 'Title3'} {...props.titleTextProps}>
        {title || visiblePlaceHolder}
        {hasStar && <Text xClass={errorTitleClasses}>*</Text>}
        {hasRequiredHint && <Text xClass={errorTitleClasses}> (Required)</Text>}
      </Text>
      {typeof subtitle === 'function' && subtitle()}
      {typeof subtitle !== 'function' && !!subtitle && (
        <Text xClass="Body3" {...props.subtitleTextProps}>
          {subtitle}
        </Text>
      )}
    </>
  );
}

const errorTitleClasses = ['Title3', 'crimson'] as const;
const { white, crimson, gray200, gray400 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  frame: { width: '100%', borderWidth: 1, borderRadius: 10, borderColor: gray200, backgroundColor: white },
  invalid: { borderColor: crimson },
  disabled: { opacity: 0.3 },
  filled: { borderColor: gray400 },
  row: { flexDirection: 'row', minHeight: 58 },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', padding: 10 },
  icon: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, marginEnd: 10 },
  texts: { flex: 1 },
  action: { justifyContent: 'center', paddingStart: 5, paddingEnd: 15 },
});
