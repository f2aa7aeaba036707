import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { logPress } from '@/core/logging/logging';

import { Touchable } from '../buttons/Touchable';
import { renderNodeOrComponent } from '../renderNodeOrComponent';
import { type StyledTextProps, Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type ListSelectionProps<Value = unknown> = {
  /** Anything but null and undefined fills the row, and shows its link. */
  value?: Value | null;
  title?: ReactNode;
  /** Stands in the title's place while the row is empty. */
  placeHolder?: ReactNode;
  subtitle?: ReactNode | (() => ReactNode);
  /** Drawn in place of title and subtitle. */
  textContent?: ReactNode;
  titleTextProps?: StyledTextProps;
  subtitleTextProps?: StyledTextProps;
  icon?: ReactNode | ComponentType;
  hideIcon?: boolean;
  /** Takes the place of the icon's own room. */
  iconAreaStyle?: StyleProp<ViewStyle>;
  onPress?(value?: Value | null): void;
  actionTitle?: ReactNode;
  actionOnPress?(value?: Value | null): void;
  valid?: boolean | null;
  /** False marks the row as required. */
  optional?: boolean;
  /** Only the look: the caller decides what a press does then. */
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Under which name a press is counted. */
  analyticsID?: string;
  /** Ties the row to an error that is shown beside it. */
  errorTie?: object;
  /** Stand in the frame, below the row. */
  children?: ReactNode;
};

/** A framed row that shows a choice, or asks for one. */
export function ListSelection<Value>(props: ListSelectionProps<Value>) {
  const { value, valid, disabled, onPress, actionOnPress, analyticsID } = props;
  const hasValue = value != null;
  const press = () => {
    logPress(analyticsID);
    onPress?.(value);
  };
  const state = valid === false ? styles.invalid : disabled ? styles.disabled : hasValue && styles.filled;

  return (
    <View style={[styles.frame, state, props.containerStyle]}>
      <View style={styles.row}>
        {/* Beside the link and not around it: a screen reader finds no button within a button. */}
        <Touchable
          aria-invalid={valid === false || undefined}
          {...props.errorTie}
          onPress={onPress || analyticsID ? press : undefined}
          style={styles.body}
        >
          {!props.hideIcon && (
            <View style={props.iconAreaStyle ?? styles.icon}>{renderNodeOrComponent(props.icon, {})}</View>
          )}
          <View style={styles.words}>{props.textContent ?? <Words {...props} />}</View>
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

function Words({ value, title, placeHolder, subtitle, valid, optional, ...props }: ListSelectionProps) {
  const isRequired = optional === false;
  return (
    <>
      <Text xClass={valid === false ? crimsonTitle : 'Title3'} {...props.titleTextProps}>
        {title || (value == null ? placeHolder : '')}
        {isRequired && value == null && <Text xClass={crimsonTitle}>*</Text>}
        {isRequired && valid === false && <Text xClass={crimsonTitle}> (Required)</Text>}
      </Text>
      {typeof subtitle === 'function'
        ? subtitle()
        : !!subtitle && (
            <Text xClass="Body3" {...props.subtitleTextProps}>
              {subtitle}
            </Text>
          )}
    </>
  );
}

const crimsonTitle = ['Title3', 'crimson'] as const;
const { white, crimson, gray200, gray400 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  frame: { width: '100%', borderWidth: 1, borderRadius: 10, borderColor: gray200, backgroundColor: white },
  invalid: { borderColor: crimson },
  disabled: { opacity: 0.3 },
  filled: { borderColor: gray400 },
  row: { flexDirection: 'row', minHeight: 58 },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', padding: 10 },
  icon: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, marginEnd: 10 },
  words: { flex: 1 },
  action: { justifyContent: 'center', paddingStart: 5, paddingEnd: 15 },
});
