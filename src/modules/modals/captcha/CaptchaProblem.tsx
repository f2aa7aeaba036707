/*
 * Shows a failed captcha as a dialog with an error text and two choices. It keeps no state: both
 * buttons only call the caller's callbacks, so the caller must replace this panel or close the
 * modal.
 */
import { StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

import { ChoiceButton } from '../confirmation/ChoiceButton';

type Props = { onRetry: () => void; onCancel: () => void };

/** Stands in the challenge's place when that has failed. */
export const CaptchaProblem = ({ onRetry, onCancel }: Props) => (
  <ModalPanel role="dialog" aria-modal aria-label="Captcha">
    <Text role="alert" xClass={['Body2', 'textCenter']}>
      An error has occurred, please try again.
    </Text>
    <Text xClass={['Body3', 'textCenter', 'gray400']} style={styles.advice}>
      Are you connected to the internet?
    </Text>
    <View style={styles.choices}>
      <ChoiceButton xClass="btn004Unselected" title={Language.get('txt261')} onPress={onCancel} />
      <ChoiceButton xClass="btn004Blue" title="Retry" onPress={onRetry} />
    </View>
  </ModalPanel>
);

/**
 * The choices sit side by side and wrap onto a second row when the panel is too narrow for both.
 */
const styles = StyleSheet.create({
  advice: { marginTop: 10 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 20 },
});
