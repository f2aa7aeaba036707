/*
 * Lays out a secondary and a primary button in one row, within the snackbar consumer that shows
 * their messages. The component keeps no state: titles, handlers, classes and disabled flags all
 * come from the props.
 */
import { StyleSheet, View } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';

import { ButtonRow, RowButton } from '../blocks/ButtonRow';

export type ActionButtonsProps = {
  /**
   * Removes the secondary button altogether, so the `secondary` props have no effect when this is
   * set.
   */
  onlyPrimary?: boolean;
  primaryTitle?: string;
  onPressPrimary?: () => void;
  primaryClass?: ButtonClass;
  primaryDisabled?: boolean;
  secondaryTitle?: string;
  onPressSecondary?: () => void;
  secondaryClass?: ButtonClass;
  secondaryDisabled?: boolean;
};

/** The messages from `snackBar_Lang` appear directly above these buttons. */
export function OrderDetailsActionButtons(props: ActionButtonsProps) {
  // These defaults apply when a class is left out. A disabled button shows `btn004Disabled`
  // instead, even if the caller passes a class of its own.
  const { primaryClass = 'btn004Blue', secondaryClass = 'btn004Unselected' } = props;
  return (
    <View style={styles.area}>
      <SnackbarConsumer id="OrderDetailsActionButtons" position="top" snackbarContainerStyle={styles.message}>
        <ButtonRow>
          {!props.onlyPrimary && (
            <RowButton
              xClass={props.secondaryDisabled ? 'btn004Disabled' : secondaryClass}
              title={props.secondaryTitle}
              onPress={props.onPressSecondary}
              disabled={props.secondaryDisabled}
            />
          )}
          <RowButton
            xClass={props.primaryDisabled ? 'btn004Disabled' : primaryClass}
            title={props.primaryTitle}
            onPress={props.onPressPrimary}
            disabled={props.primaryDisabled}
          />
        </ButtonRow>
      </SnackbarConsumer>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { width: '100%', marginVertical: 40 },
  message: { marginHorizontal: 0 },
});
