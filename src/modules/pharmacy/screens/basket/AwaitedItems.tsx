/*
 * Shows two groups from `useAwaitedItems`: items still on their way, with a spinner, and missing
 * ones, with a retry. Each group has its own `LetGo` control, which acts on that group alone.
 * Letting go either cancels the additions directly or, where a prescription would be left empty,
 * pushes the modal for removing it.
 */
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { ProblemLine } from '@/components/widgets/notes/ProblemNote';
import { useModalController } from '@/core/modalStack/contexts';
import { store } from '@/core/store/store';
import type { PendingItem } from '@/modules/orders/basket/actions';
import { getItemName, wouldEmptyPrescription } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { RemoveControl } from '../../components/RemoveControl';
import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { noteSeen } from '../../products/seenBasket';
import { useAwaitedItems } from '../../products/useAwaitedItems';

const namesOf = (items: PendingItem[]) => items.map(({ item }) => getItemName(item)).join(', ');
/**
 * Joins the names and fits the verb to their number: one item gives "A is not in your basket
 * yet.", two give "A, B are not in your basket yet."
 */
const say = (items: PendingItem[], what: string) => `${namesOf(items)} ${items.length > 1 ? 'are' : 'is'} ${what}`;
export const notThereYet = (items: PendingItem[]) => say(items, 'not in your basket yet.');

/** Names what was added and isn't in the basket, until it is there or the patient lets it go. */
export function AwaitedItems() {
  const { coming, missing } = useAwaitedItems();
  const addAgain = async () => {
    // `allSettled` lets one failed addition pass without stopping the others or the basket read
    // that follows.
    await Promise.allSettled(
      missing.map(({ item, quantity, prescriptionID }) =>
        BasketService.addItemToBasket(item, quantity, prescriptionID),
      ),
    );
    await BasketService.getBasket().catch(() => {});
  };
  return (
    <>
      {coming.length > 0 && (
        <View style={[styles.area, styles.line]}>
          <Text xClass={['Body3', 'flex']}>{say(coming, 'being added to your basket.')}</Text>
          <ActivityIndicator showLogo={false} size="small" />
          <LetGo items={coming} />
        </View>
      )}
      {missing.length > 0 && (
        <View style={styles.area}>
          <ProblemLine message={notThereYet(missing)} onRetry={addAgain}>
            <LetGo items={missing} />
          </ProblemLine>
        </View>
      )}
    </>
  );
}

function LetGo({ items }: { items: PendingItem[] }) {
  const modals = useModalController();
  const letGo = () => {
    const contents = store.getState().Pharmacy;
    const keys = items.map(({ key }) => key);
    // All keys of the group are passed together, because two items may only empty a prescription
    // when both go. An item without a prescription ID never counts as the last one.
    const isLast = (id: string) => !!id && wouldEmptyPrescription(id, keys, contents);
    const emptied = new Set(items.map(({ prescriptionID }) => prescriptionID).filter(isLast));
    for (const prescriptionID of emptied) modals.push(removePrescriptionModal, { params: { prescriptionID } });
    // Items of a prescription in `emptied` aren't cancelled here, since the modal pushed above
    // deals with the prescription as a whole.
    for (const { key, prescriptionID } of items)
      if (!emptied.has(prescriptionID)) BasketService.cancelAddition(key).catch(() => {});
    noteSeen();
  };
  return <RemoveControl label={`Remove ${namesOf(items)}`} onPress={letGo} />;
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: 20, paddingVertical: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
