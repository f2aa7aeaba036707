import { useNavigation } from '@react-navigation/native';
import Plus from '@tabler/icons/outline/plus.svg';
import { useContext } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';
import { computeItems, getItemKey } from '@/modules/orders/basket/items';

import { IconButton } from '../../components/IconButton';
import { itemCount, pricesPendingMessage, TotalCost } from '../../components/TotalCost';
import { Body__BasketItem } from '../../products/Body__BasketItem';
import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { SheetScreenNames } from '../../routeNames';
import { restoreItemsModal } from './RestoreItemsModal';
import { SheetPage } from './SheetPage';
import { useSaving } from './useSaving';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

export function ItemsToOrder() {
  const navigation = useNavigation();
  const modals = useModalController();
  const copy = useContext(Context_EditPrescriptionSection);
  const save = useSaving();
  const { prescriptionID, tempBasket, awaitsRestorables, restorableItems, restoreItems, isLoading } = copy;
  const { total, hasNullPrice } = computeItems(copy.edited);
  const addMore = () => navigation.navigate(SheetScreenNames.SearchCatalog, undefined, { pop: true });
  const restore = () => modals.push(restoreItemsModal, { params: { prescriptionID, restorableItems, restoreItems } });

  const header = (
    <View style={styles.header}>
      <Text role="heading" xClass="Title1">
        Items to order:
      </Text>
      <IconButton icon={Plus} title="Add More" onPress={addMore} />
    </View>
  );
  const footer = (
    <>
      <TotalCost
        title={`Subtotal (${itemCount(tempBasket.length)})`}
        subtitle={hasNullPrice ? pricesPendingMessage : undefined}
        hasDisclaimer={hasNullPrice}
        price={total}
      />
      <BottomButton
        // Its place is kept free, or it would slip under a finger that saves.
        onlyPrimary={!(awaitsRestorables || restorableItems.length) || isLoading}
        primaryTitle="Save to Basket"
        primaryDisabled={!copy.hasDifferences}
        isPrimaryLoading={isLoading}
        onPressPrimary={save}
        secondaryTitle="Restore Items"
        secondaryDisabled={awaitsRestorables}
        onPressSecondary={restore}
      />
    </>
  );

  return (
    <SheetPage header={header} footer={footer}>
      <FlatList
        data={tempBasket}
        keyExtractor={(item) => getItemKey(item)}
        renderItem={({ item }) => <Body__BasketItem basketItem={item} prescriptionID={prescriptionID} isTemporary />}
        keyboardShouldPersistTaps="handled"
        ListFooterComponent={Number.isNaN(total) ? <Note__TBDPriceInfo /> : undefined}
      />
    </SheetPage>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
