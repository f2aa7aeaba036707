import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { showError } from '@/core/snackbar/showMessage';
import { BasketService } from '@/modules/orders/basket/service';

import { InstructionsField } from '../../components/InstructionsField';
import { ButtonRow, ModalTitle } from '../../components/modalParts';
import { showSuccessAfter } from '../../messages';
import { getUpdateMessages } from '../../prescriptions/usePrescriptionActions';

export function OrderInstructionsModal({ route }: ScreenProps<'Modal__OrderInstructions'>) {
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const { prescriptionID, instructions: savedInstructions } = route.params;
  const [instructions, setInstructions] = useState(savedInstructions ?? '');
  const canSave = !!instructions || !!savedInstructions;

  const [saveInstructions, isSaving] = useAsyncAction(() =>
    BasketService.updatePrescription(prescriptionID, { remarks: instructions }).then(
      () => {
        ownScreen.close();
        showSuccessAfter(0, getUpdateMessages({ remarks: instructions }).success);
      },
      () => showError('Something went wrong, please try again!'),
    ),
  );
  usePreventLeaving(isSaving);

  return (
    <ModalWrapper disableBackgroundExit>
      <ModalPanel>
        <ModalTitle>{savedInstructions ? 'Edit' : 'Add'} order instructions to pharmacist</ModalTitle>
        <InstructionsField
          autoFocus
          height={80}
          value={instructions}
          onChangeText={setInstructions}
          style={styles.field}
        />
        <ButtonRow>
          <Button
            title="Cancel"
            xClass={['btn004Unselected', 'flex']}
            disabled={isSaving}
            onPress={navigation.goBack}
          />
          <Button
            title={savedInstructions && !instructions ? 'Remove' : 'Save'}
            xClass={[canSave ? 'btn004Blue' : 'btn004BlueDisabled', 'flex']}
            disabled={!canSave}
            isLoading={isSaving}
            onPress={saveInstructions}
          />
        </ButtonRow>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ field: { marginTop: 16 } });
