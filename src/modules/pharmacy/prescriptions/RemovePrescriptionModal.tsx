import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { formatMoney } from '@/core/money';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { calculateSubtotal } from '@/modules/orders/basket/prices';

import { ModalTitle, RemoveChoices } from '../components/modalParts';
import { itemCount } from '../components/TotalCost';
import { openBasket } from '../openBasket';
import { PrescriptionThumbnail } from './PrescriptionThumbnail';
import { usePrescriptionActions } from './usePrescriptionActions';

type Params = { prescriptionID: string; onAnswer?: (isRemoved: boolean) => void };

/** The patient then sees the basket: any other screen shows this prescription alone. */
function RemovePrescriptionModal({ modal: { params, close } }: ModalContentProps<Params>) {
  const navigation = useNavigation();
  const route = useRoute();
  const current = usePrescriptionActions(params.prescriptionID);
  // The question stays the same while the basket changes.
  const [asked] = useState(current);
  const { details, prescriptionName, remove } = asked.details ? asked : current;
  const subtotal = calculateSubtotal(details?.items);

  const answer = (isRemoved: boolean) => {
    close();
    params.onAnswer?.(isRemoved);
  };
  const [accept, isRemoving] = useAsyncAction(async () => {
    const isRemoved = await remove();
    answer(isRemoved);
    if (isRemoved && (await waitForFocus(route))) openBasket(navigation);
  });

  return (
    <ModalPanel>
      <ModalTitle>Are you sure you want to remove this prescription?</ModalTitle>
      <View style={styles.row}>
        <PrescriptionThumbnail uploadid={details?.uploadid} />
        <View style={styles.texts}>
          <Text xClass="Title3">{prescriptionName}</Text>
          <Text xClass="Body3">
            {itemCount(details?.items.length ?? 0)} • {subtotal ? formatMoney(subtotal) : 'To be determined'}
          </Text>
        </View>
      </View>
      <RemoveChoices onYes={accept} onNo={() => answer(false)} isLoading={isRemoving} />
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
