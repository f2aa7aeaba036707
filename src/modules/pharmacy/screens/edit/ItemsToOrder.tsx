/*
 * Lists the items of the temporary basket and lets the patient add, restore or save them. All data
 * comes from the shared editor context, so edits made on the other sheet screens show up here
 * without being passed along. The footer derives its buttons from the editor's loading and
 * difference flags, and saving is left to `useSaveChanges`.
 */
import { useNavigation } from '@react-navigation/native';
import Plus from '@tabler/icons/outline/plus.svg';
import { useContext } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';
import { computeItems, getItemKey } from '@/modules/orders/basket/items';

import { IconButton } from '../../components/IconButton';
import { formatItemCount, pricesPendingMessage, TotalCost } from '../../components/TotalCost';
import { Body__BasketItem } from '../../products/Body__BasketItem';
import { Note__TBDPriceInfo } from '../../products/NoPriceModal';
import { SheetScreenNames } from '../../routeNames';
import { restoreItemsModal } from './RestoreItemsModal';
import { SheetPage } from './SheetPage';
import { useSaveChanges } from './useSaveChanges';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

export function ItemsToOrder() {
  const navigation = useNavigation();
  const modals = useModalController();
  const saveChanges = useSaveChanges();
  const editor = useContext(Context_EditPrescriptionSection);
  const { prescriptionID, tempBasket, restorableItems, restoreItems, isLoadingRestorableItems, isLoading } = editor;
  // The price comes from `editedItems`, while the count in the footer and the list rows come from
  // `tempBasket`. A change to one of these must keep the other in step.
  const { total, hasNullPrice } = computeItems(editor.editedItems);

  // With `pop`, navigation returns to a search screen that is already in the stack instead of
  // adding a second one above this page.
  const openSearch = () => navigation.navigate(SheetScreenNames.SearchCatalog, undefined, { pop: true });
  // The modal receives the editor's values as params, taken at the moment of the press.
  const openRestoreModal = () =>
    modals.push(restoreItemsModal, { params: { prescriptionID, restorableItems, restoreItems } });
  // Show "Restore Items" while the prescribed items are still loading. If the button appeared later, "Save to Basket"
  // would move.
  const hasRestoreButton = isLoadingRestorableItems || restorableItems.length > 0;

  const header = (
    <View style={styles.header}>
      <Text role="heading" xClass="Title1">
        Items to order:
      </Text>
      <IconButton icon={Plus} title="Add More" onPress={openSearch} />
    </View>
  );
  // "Save to Basket" stands alone while the editor is loading or if there is nothing to restore.
  // While only the restorable items are loading, "Restore Items" is visible but disabled. Without
  // differences, saving is disabled as well.
  const footer = (
    <>
      <TotalCost
        title={`Subtotal (${formatItemCount(tempBasket.length)})`}
        subtitle={hasNullPrice ? pricesPendingMessage : undefined}
        hasDisclaimer={hasNullPrice}
        price={total}
      />
      <BottomButton
        onlyPrimary={!hasRestoreButton || isLoading}
        primaryTitle="Save to Basket"
        primaryDisabled={!editor.hasDifferences}
        isPrimaryLoading={isLoading}
        onPressPrimary={saveChanges}
        secondaryTitle="Restore Items"
        secondaryDisabled={isLoadingRestorableItems}
        onPressSecondary={openRestoreModal}
      />
    </>
  );

  // Taps on a row's controls work while the keyboard is open because of `handled`; by default, the
  // first tap would just close the keyboard. The price note below the list depends on `total`
  // being NaN, not on `hasNullPrice`.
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
