/*
 * Lays out a heading, a text and two buttons for a modal. The wording comes from props, while the
 * action comes from the options of the surrounding modal, so the component has to be rendered
 * inside one. Cancelling only closes the modal.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModal } from '@/core/modalStack/contexts';

type Props = { title: string; text: string; cancelLabel: string; confirmLabel: string };

/**
 * The content of a modal that asks the user to confirm an action. Pass this action as `primaryAction` in the options of
 * the modal.
 */
export function ConfirmationPanel({ title, text, cancelLabel, confirmLabel }: Props) {
  const { options, close } = useModal();

  // Runs the action first, so the modal stays open if it throws. A promise is not awaited, and
  // without an action this just closes.
  function confirm() {
    options.primaryAction?.();
    close();
  }

  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'textCenter']}>
        {title}
      </Text>
      <Text xClass={['Paragraph1', 'gray400', 'textCenter']} style={styles.text}>
        {text}
      </Text>
      <View style={styles.buttons}>
        <Button xClass={['btn004Unselected', 'flex', 'noMinWidth']} title={cancelLabel} onPress={close} />
        <Button xClass={['btn004Crimson', 'flex', 'noMinWidth']} title={confirmLabel} onPress={confirm} />
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: 10, marginBottom: 20 },
  buttons: { flexDirection: 'row', gap: 10 },
});
