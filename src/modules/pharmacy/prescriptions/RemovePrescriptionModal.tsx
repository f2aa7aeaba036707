import { StyleSheet, View } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useOnePress } from '@/core/hooks/useOnePress';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { formatMoney } from '@/core/money';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { calculateSubtotal } from '@/modules/orders/basket/prices';

import { ModalTitle, RemoveChoices } from '../components/modalParts';
import { itemCount } from '../components/TotalCost';
import { PrescriptionThumbnail } from './PrescriptionThumbnail';
import type { PrescriptionActions } from './usePrescriptionActions';

type Params = {
  /** As it stood at the press, so that the question stays the same while the basket changes. */
  prescription: PrescriptionActions;
  /** Any other screen shows this prescription alone, and closes with it. */
  fromBasket?: boolean;
};

function RemoveItemModal({ modal: { params, close } }: ModalContentProps<Params>) {
  const ownScreen = useOwnScreen();
  const { details, prescriptionName, remove } = params.prescription;
  const subtotal = calculateSubtotal(details?.items);

  const [accept, isRemoving] = useOnePress(async () => {
    const isRemoved = await remove();
    close();
    if (isRemoved && !params.fromBasket) ownScreen.close();
  });

  return (
    <ModalPanel>
      <ModalTitle>Are you sure you want to remove this prescription?</ModalTitle>
      <View style={styles.row}>
        <PrescriptionThumbnail uploadid={details?.uploadid} />
        <View style={styles.texts}>
          <Text xClass="Title3">{prescriptionName}</Text>
          <Text xClass="Body3" numberOfLines={1}>
            {itemCount(details?.items.length ?? 0)} • {subtotal ? formatMoney(subtotal) : 'To be determined'}
          </Text>
        </View>
      </View>
      <RemoveChoices onYes={accept} onNo={close} isLoading={isRemoving} />
    </ModalPanel>
  );
}

export const removePrescriptionModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyRemovePrescriptionModal',
  component: RemoveItemModal,
  getId: ({ params }) => params?.prescription.details?.prescriptionid,
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 16 },
  texts: { flex: 1, gap: 2 },
});
