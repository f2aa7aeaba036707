import { StyleSheet, View } from 'react-native';

import { ProblemLine } from '@/components/widgets/notes/ProblemNote';
import { useOnePress } from '@/core/hooks/useOnePress';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { nameOf } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { RemoveControl } from '../../components/RemoveControl';

/** Names what was added and isn't in the basket, until it is there or the patient lets it go. */
export function AwaitedItems() {
  const awaited = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const [addAgain, isAdding] = useOnePress(async () => {
    for (const { item, quantity, prescriptionID } of awaited)
      await BasketService.addItemToBasket(item, quantity, prescriptionID).catch(() => {});
    await BasketService.getBasket().catch(() => {});
  });
  if (!awaited.length) return null;

  const names = awaited.map(({ item }) => nameOf(item)).join(', ');
  const forget = () => store.dispatch(Pharmacy.forgetItems(awaited.map(({ key }) => key)));
  return (
    <View style={styles.area}>
      <ProblemLine
        message={`${names} ${awaited.length > 1 ? 'are' : 'is'} not in your basket yet.`}
        onRetry={addAgain}
        isRetrying={isAdding}
      >
        <RemoveControl label={`Remove ${names}`} onPress={forget} />
      </ProblemLine>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: 20, paddingVertical: 12 },
});
