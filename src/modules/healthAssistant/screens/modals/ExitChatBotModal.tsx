/*
 * Asks whether to leave the conversation and closes either this modal or the modal together with
 * the screen beneath it. Both buttons go through `closeScreens`, which acts only while the modal
 * has the focus. Nothing is saved or reset here.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Headings } from '@/components/text/Headings';
import { StackActions } from '@/core/navigation/StackActions';

export function ExitChatBotModal() {
  const navigation = useNavigation();
  const closeScreens = (screenCount: number) => {
    // The modal is still visible for a moment after the first press. A second press must not close more screens.
    if (navigation.isFocused()) navigation.dispatch(StackActions.pop(screenCount));
  };
  const closeModal = () => closeScreens(1);
  // The number counts from the top of the stack: with Home, Chat and this modal, popping two
  // leaves Home. This relies on the chat being directly below the modal.
  const closeModalAndChat = () => closeScreens(2);
  return (
    <ModalWrapper>
      <ModalPanel>
        <Headings
          heading="Leave Conversation?"
          subheading="Are you sure you want to leave? Don't worry, we'll save your current chat progress for you!"
        />
        <View style={styles.buttons}>
          <Button xClass="btn004Unselected" title="Cancel" onPress={closeModal} style={styles.button} />
          <Button xClass="btn004Blue" title="Leave" onPress={closeModalAndChat} style={styles.button} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10, marginTop: 20 },
  button: { flex: 1, minWidth: 110 },
});
