/*
 * Asks in a modal whether the user wants to leave the feedback form. Whoever opens it passes the
 * leaving action in the options, so the modal itself knows nothing of navigation. It runs that
 * action only after "Yes, exit", and closes after either button.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { Language } from '@/texts/Language';

function FeedbackExitConfirmation({ modal: { options, close } }: ModalContentProps) {
  const heading = Language.get('txt127');
  // The form's test finds this button by the label "No, continue", so a change of the text affects
  // that test.
  const continueLabel = Language.get('txt130');

  // Runs the action before the modal closes. The action is optional, and without one this button
  // just closes the modal like the other.
  function exit() {
    options.primaryAction?.();
    close();
  }

  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'textCenter']}>
        {heading}
      </Text>
      <Text xClass={['Paragraph1', 'gray400', 'textCenter']} style={styles.text}>
        You're only a few steps away from finishing
      </Text>
      <View style={styles.buttons}>
        <Button
          xClass={['btn004Unselected', 'flex', 'noMinWidth']}
          title="Yes, exit"
          onPress={exit}
          style={styles.button}
        />
        <Button
          xClass={['btn004Blue', 'flex', 'noMinWidth']}
          title={continueLabel}
          onPress={close}
          style={styles.button}
        />
      </View>
    </ModalPanel>
  );
}

/** Asks before the feedback form is closed. Pass the action that closes the form as the option `primaryAction`. */
export const exitConfirmationModal: ModalSettings = {
  name: 'FeedbackExitConfirmation',
  component: FeedbackExitConfirmation,
};

const styles = StyleSheet.create({
  text: { marginTop: 10, marginBottom: 20 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { paddingHorizontal: 4 },
});
