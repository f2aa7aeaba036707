import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Headings } from '@/components/text/Headings';
import { StackActions } from '@/core/navigation/StackActions';

export function ExitChatBotModal() {
  const navigation = useNavigation();
  // After the first press the modal is no longer in front.
  const close = (screens: number) => () => navigation.isFocused() && navigation.dispatch(StackActions.pop(screens));
  return (
    <ModalWrapper>
      <ModalPanel>
        <Headings
          heading="Leave Conversation?"
          subheading="Are you sure you want to leave? Don't worry, we'll save your current chat progress for you!"
        />
        <View style={styles.buttons}>
          <Button xClass="btn004Unselected" title="Cancel" onPress={close(1)} style={styles.button} />
          <Button xClass="btn004Blue" title="Leave" onPress={close(2)} style={styles.button} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10, marginTop: 20 },
  button: { flex: 1, minWidth: 110 },
});
