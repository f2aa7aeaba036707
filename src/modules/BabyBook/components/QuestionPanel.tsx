/*
 * Shows a question with two answers inside a modal. The caller supplies the words as props and the
 * consequence as a modal option, which `useModal` hands over together with `close`. The cancel
 * button calls `close` alone, so nothing is lost.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModal } from '@/core/modalStack/contexts';

type Props = { title: string; text: string; cancel: string; confirm: string };

/** A modal's question before something is lost. Confirming runs the modal's option `primaryAction`. */
export function QuestionPanel({ title, text, cancel, confirm }: Props) {
  const { options, close } = useModal();

  // `close` comes second, so an error thrown by the action leaves the question open. The action is
  // optional, and its result is ignored.
  function goOn() {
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
        <Button xClass={['btn004Unselected', 'flex', 'noMinWidth']} title={cancel} onPress={close} />
        <Button xClass={['btn004Crimson', 'flex', 'noMinWidth']} title={confirm} onPress={goOn} />
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: 10, marginBottom: 20 },
  buttons: { flexDirection: 'row', gap: 10 },
});
