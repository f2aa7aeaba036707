import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { Language } from '@/texts/Language';

function FeedbackExitConfirmation({ modal: { options, close } }: ModalContentProps) {
  function exit() {
    options.primaryAction?.();
    close();
  }
  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'textCenter']}>
        {Language.get('txt127')}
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
          title={Language.get('txt130')}
          onPress={close}
          style={styles.button}
        />
      </View>
    </ModalPanel>
  );
}

/** Takes the option `primaryAction`: the way out. */
export const exitConfirmationModal: ModalSettings = {
  name: 'FeedbackExitConfirmation',
  component: FeedbackExitConfirmation,
};

const styles = StyleSheet.create({
  text: { marginTop: 10, marginBottom: 20 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { paddingHorizontal: 4 },
});
