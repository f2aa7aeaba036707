import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { formatMoney } from '@/core/money';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { calculateSubtotal } from '@/modules/orders/basket/prices';

import { ModalTitle, RemoveChoices } from '../components/modalParts';
import { formatItemCount } from '../components/TotalCost';
import { openBasket } from '../openBasket';
import { PrescriptionThumbnail } from './PrescriptionThumbnail';
import { usePrescriptionActions } from './usePrescriptionActions';

type Params = {
  prescriptionID: string;
  onClose?: (isRemoved: boolean) => void;
};

/** After the removal, opens the basket, because the previous screen can be about the removed prescription. */
function RemovePrescriptionModal({ modal: { params, close } }: ModalContentProps<Params>) {
  const navigation = useNavigation();
  const route = useRoute();
  const currentActions = usePrescriptionActions(params.prescriptionID);
  // After the removal, `currentActions` no longer contains the prescription, so keep showing the initial one.
  const [initialActions] = useState(currentActions);
  const wasBasketLoaded = !!initialActions.details;
  const prescriptionActions = wasBasketLoaded ? initialActions : currentActions;
  const { details: prescription, prescriptionName } = prescriptionActions;
  const subtotal = calculateSubtotal(prescription?.items);

  const closeModal = (isRemoved: boolean) => {
    close();
    params.onClose?.(isRemoved);
  };
  const [removePrescription, isRemoving] = useAsyncAction(async () => {
    const isRemoved = await prescriptionActions.remove();
    closeModal(isRemoved);
    if (isRemoved && (await waitUntilFocusedOrClosed(route))) openBasket(navigation);
  });

  return (
    <ModalPanel>
      <ModalTitle>Are you sure you want to remove this prescription?</ModalTitle>
      <View style={styles.row}>
        <PrescriptionThumbnail uploadid={prescription?.uploadid} />
        <View style={styles.texts}>
          <Text xClass="Title3">{prescriptionName}</Text>
          <Text xClass="Body3">
            {formatItemCount(prescription?.items.length ?? 0)} • {subtotal ? formatMoney(subtotal) : 'To be determined'}
          </Text>
        </View>
      </View>
      <RemoveChoices onYes={removePrescription} onNo={() => closeModal(false)} isLoading={isRemoving} />
    </ModalPanel>
  );
}

export const removePrescriptionModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyRemovePrescriptionModal',
  component: RemovePrescriptionModal,
  getId: ({ params }) => params?.prescriptionID,
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 16 },
  texts: { flex: 1, gap: 2 },
});
