/*
 * Shows what the patient added but the basket doesn't hold yet, in two blocks fed by
 * `useItemsNotInBasketYet`: pending items with a spinner and failed items with a retry. Both
 * blocks build their text with `createMessage` and end in a `CancelButton` limited to their own
 * items. Cancelling splits those items by whether their prescription would be left empty, because
 * such a prescription must not come about silently.
 */
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { CompactProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useModalController } from '@/core/modalStack/contexts';
import { store } from '@/core/store/store';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { getItemName, wouldEmptyPrescription } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { RemoveButton } from '../../components/RemoveButton';
import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { markBasketAsSeen } from '../../products/seenBasket';
import { useItemsNotInBasketYet } from '../../products/useItemsNotInBasketYet';

const joinNames = (items: AwaitedItem[]) => items.map(({ item }) => getItemName(item)).join(', ');

/**
 * The verb follows the number of items, not their quantities: a single item with quantity 3 still
 * gives "is".
 */
function createMessage(items: AwaitedItem[], status: string): string {
  const verb = items.length > 1 ? 'are' : 'is';
  return `${joinNames(items)} ${verb} ${status}`;
}

export const createNotInBasketMessage = (items: AwaitedItem[]) => createMessage(items, 'not in your basket yet.');

/** Lists the items that are being added to the basket or that could not be added. The patient can cancel them. */
export function ItemsNotInBasketYet() {
  const { pendingItems, failedItems } = useItemsNotInBasketYet();
  const retryFailedItems = async () => {
    // Each failed item is sent again with its original quantity and prescription. `allSettled`
    // waits for all of them and doesn't reject, so the basket is read again even if some fail once
    // more.
    await Promise.allSettled(
      failedItems.map(({ item, quantity, prescriptionID }) =>
        BasketService.addItemToBasket(item, quantity, prescriptionID),
      ),
    );
    // An error of this read is swallowed, so a retry doesn't reject because of it.
    await BasketService.getBasket().catch(() => {});
  };
  return (
    <>
      {pendingItems.length > 0 && (
        <View style={[styles.message, styles.row]}>
          <Text xClass={['Body3', 'flex']}>{createMessage(pendingItems, 'being added to your basket.')}</Text>
          <ActivityIndicator showLogo={false} size="small" />
          <CancelButton itemsNotInBasketYet={pendingItems} />
        </View>
      )}
      {failedItems.length > 0 && (
        <View style={styles.message}>
          <CompactProblemNote message={createNotInBasketMessage(failedItems)} onRetry={retryFailedItems}>
            <CancelButton itemsNotInBasketYet={failedItems} />
          </CompactProblemNote>
        </View>
      )}
    </>
  );
}

function CancelButton({ itemsNotInBasketYet }: { itemsNotInBasketYet: AwaitedItem[] }) {
  const modals = useModalController();
  const cancelItems = () => {
    // Read when the button is pressed rather than during rendering, so the decision rests on the
    // current store contents. Both filters below use this same snapshot.
    const basketState = store.getState().Pharmacy;
    const itemKeys = itemsNotInBasketYet.map(({ key }) => key);
    // Checks against the keys of the whole group. If a prescription's only two items are both
    // being cancelled, neither is the last one by itself, but together they would empty it.
    const wouldLeaveEmptyPrescription = ({ prescriptionID }: AwaitedItem) =>
      !!prescriptionID && wouldEmptyPrescription(prescriptionID, itemKeys, basketState);
    const lastItemsOfPrescriptions = itemsNotInBasketYet.filter(wouldLeaveEmptyPrescription);
    const otherItems = itemsNotInBasketYet.filter((item) => !wouldLeaveEmptyPrescription(item));

    // An empty prescription is an order for all its medicines. So ask whether to remove the whole prescription.
    const prescriptionIDs = new Set(lastItemsOfPrescriptions.map(({ prescriptionID }) => prescriptionID));
    // The set gives one modal per prescription: two last items of the same prescription lead to
    // one question, not two.
    for (const prescriptionID of prescriptionIDs) modals.push(removePrescriptionModal, { params: { prescriptionID } });

    // The cancellations run without waiting for each other, and a failed one is ignored, so it
    // affects neither the others nor the call below.
    for (const { key } of otherItems) BasketService.cancelAddition(key).catch(() => {});
    // The patient has made this change, so the checkout doesn't have to warn about it.
    markBasketAsSeen();
  };
  return <RemoveButton label={`Remove ${joinNames(itemsNotInBasketYet)}`} onPress={cancelItems} />;
}

const styles = StyleSheet.create({
  message: { paddingHorizontal: 20, paddingVertical: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
