import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { Row } from '../layout/Row';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

export type FieldCheckboxProps = TouchableProps & {
  /** Ticked when it is anything but empty, 0 or false. */
  value?: unknown;
  checkboxTitle?: string;
  /** Draws the children in place of the title. */
  useChildren?: boolean;
  rowStyle?: StyleProp<ViewStyle>;
};

/** A round tick box; its title takes no press. */
export function FieldCheckbox(props: FieldCheckboxProps) {
  const { value, checkboxTitle, useChildren, rowStyle, style, children, ...rest } = props;
  const { 'aria-label': name = checkboxTitle } = props;
  return (
    <Row style={rowStyle}>
      <Touchable role="checkbox" aria-checked={Boolean(value)} {...rest} aria-label={name} style={[styles.box, style]}>
        {value ? <Icon name="check-circle" color={Theme.Colors.icon.formCheckbox} /> : <View style={styles.empty} />}
      </Touchable>
      {useChildren ? children : <Text style={styles.title}>{checkboxTitle}</Text>}
    </Row>
  );
}

const styles = StyleSheet.create({
  box: { paddingRight: 15 },
  // As large as the ring of the ticked one.
  empty: {
    width: 25,
    height: 25,
    margin: 2.5,
    borderWidth: 2.5,
    borderRadius: 12.5,
    borderColor: Theme.Colors.icon.checkbox,
  },
  title: { flex: 1 },
});
