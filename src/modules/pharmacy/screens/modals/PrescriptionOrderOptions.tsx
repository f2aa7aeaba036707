import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';

import { CloseButton, ModalTitle } from '../../components/modalParts';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { ScreenNames, SheetScreenNames } from '../../routeNames';

export function PrescriptionOrderOptions({ route }: ScreenProps<'Modal__PharmacyPrescriptionOrderOptions'>) {
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const { prescriptionID } = route.params;
  const { details: prescription, update, isLoading } = usePrescriptionActions(prescriptionID);
  const [isWholePrescriptionSelected, setIsWholePrescriptionSelected] = useState(!prescription?.remarks);
  usePreventLeaving(isLoading);

  const orderWholePrescription = () =>
    update({
      payload: { partial: false, remarks: '' },
      snackbarOverride: { success: 'All items in this prescription will be requested' },
      thenCallback: ownScreen.close,
    });
  const openInstructions = () => {
    navigation.goBack();
    const targetBottomSheet = SheetScreenNames.OrderInstructions;
    navigation.navigate(ScreenNames.EditPrescriptionSection, { prescriptionID, targetBottomSheet });
  };

  const submit = isWholePrescriptionSelected ? orderWholePrescription : openInstructions;
  return (
    <ModalWrapper>
      <ModalPanel>
        <CloseButton onPress={navigation.goBack} />
        <ModalTitle>I want to...</ModalTitle>
        <View role="radiogroup" aria-label="What to order" style={styles.options}>
          <RadioSelection
            label="Get all items in this prescription"
            selected={isWholePrescriptionSelected}
            onPress={() => setIsWholePrescriptionSelected(true)}
          />
          <RadioSelection
            label="Specify items to order"
            selected={!isWholePrescriptionSelected}
            onPress={() => setIsWholePrescriptionSelected(false)}
          />
        </View>
        <Button title="Select" xClass="btn004Blue" isLoading={isLoading} onPress={submit} />
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ options: { marginVertical: 16 } });
