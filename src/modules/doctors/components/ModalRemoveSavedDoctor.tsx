/*
 * Asks the patient to confirm the removal of a bookmarked doctor. The code that opens the modal
 * passes the removal itself as a callback in `params`, so this modal knows nothing about how
 * doctors are stored.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

type Params = { removeDoctor: () => void };

function ModalRemoveSavedDoctor({ modal }: ModalContentProps<Params>) {
  // The result of `removeDoctor` isn't awaited, so the modal closes as soon as the call returns.
  // If the call throws, `close` isn't reached and the modal stays open.
  const confirmRemoval = () => {
    modal.params.removeDoctor();
    modal.close();
  };
  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'mb10']}>
        Would you like to remove this doctor?
      </Text>
      <Text xClass={['Body1', 'gray400']}>You can bookmark them from the results again</Text>
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Yes, remove" onPress={confirmRemoval} />
        <Button xClass="btn004Blue" title="No, continue" onPress={() => modal.close()} />
      </View>
    </ModalPanel>
  );
}

export const removeSavedDoctorModal: ModalSettings<Params> = {
  name: 'RemoveSavedDoctor',
  component: ModalRemoveSavedDoctor,
};

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 20 },
});
