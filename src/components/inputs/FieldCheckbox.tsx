import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { Row } from '../layout/Row';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type FieldCheckboxProps = TouchableProps & {
  /** Any truthy value ticks the checkbox. */
  value?: unknown;
  checkboxTitle?: string;
  /** Renders the children instead of the title. */
  useChildren?: boolean;
  rowStyle?: StyleProp<ViewStyle>;
};

/** A round checkbox. A press on its title has no effect. */
export function FieldCheckbox(props: FieldCheckboxProps) {
  const { value: isChecked, checkboxTitle, useChildren, rowStyle, style, children, ...touchableProps } = props;
  const accessibilityLabel = props['aria-label'] ?? checkboxTitle;
  return (
    <Row style={rowStyle}>
      <Touchable
        role="checkbox"
        aria-checked={Boolean(isChecked)}
        {...touchableProps}
        aria-label={accessibilityLabel}
        style={[styles.checkbox, style]}
      >
        {isChecked ? (
          <Icon name="check-circle" color={Theme.Colors.icon.formCheckbox} />
        ) : (
          <View style={styles.emptyCircle} />
        )}
      </Touchable>
      {useChildren ? children : <Text style={styles.title}>{checkboxTitle}</Text>}
    </Row>
  );
}

const styles = StyleSheet.create({
  checkbox: { paddingRight: 15 },
  // Has the same size as the circle of the "check-circle" icon.
  emptyCircle: {
    width: 25,
    height: 25,
    margin: 2.5,
    borderWidth: 2.5,
    borderRadius: 12.5,
    borderColor: Theme.Colors.icon.checkbox,
  },
  title: { flex: 1 },
});
