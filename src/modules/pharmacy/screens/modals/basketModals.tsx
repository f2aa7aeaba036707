import { CommonActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { BasketService } from '@/modules/orders/basket/service';

import { CloseButton, ConfirmChoices, ModalText, ModalTitle, RemoveChoices } from '../../components/modalParts';
import { ProductSummary } from '../../components/ProductListItemInfo';
import { openPharmacyLanding } from '../../openBasket';

export function EditNonPrescriptionModal({ route }: ScreenProps<'Modal__PharmacyEditNonPrescription'>) {
  const navigation = useNavigation();
  const modalScreen = useScreenActions();
  const openLandingScreen = () => {
    navigation.goBack();
    openPharmacyLanding(navigation);
  };
  const [removeItems, isRemoving] = useAsyncAction(async () => {
    const items = route.params?.basketItems ?? [];
    const removals = items.map(({ itemid = '' }) => BasketService.removeItem(itemid, { refresh: false }));
    await Promise.all(removals).then(
      () => showSuccess('All items in this section have been removed.'),
      () => showError('An error occurred when deleting your items.'),
    );
    BasketService.getBasket().catch(() => {});
    modalScreen.close();
  });
  usePreventLeaving(isRemoving);

  return (
    <ModalWrapper>
      <ModalPanel isLoading={isRemoving}>
        <CloseButton onPress={navigation.goBack} />
        <ModalTitle>Edit</ModalTitle>
        <View style={styles.buttons}>
          <Button
            title="Edit Specified Items"
            xClass={['btn004Unselected', 'bookbutton']}
            onPress={openLandingScreen}
          />
          <Button
            title="Remove this from My Order"
            xClass={['btn004CrimsonOutline', 'bookbutton']}
            onPress={removeItems}
          />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

/** Asks whether to remove a product. The screen that opened the modal gets the patient's answer as a route param. */
export function RemoveProductModal({ route }: ScreenProps<'Modal__PharmacyRemoveProductModal'>) {
  const navigation = useNavigation();
  const { product, productIndex, prevRoute, responseKey } = route.params;
  const sendResponse = (isConfirmed: boolean) => {
    const modalResponse = { [responseKey]: { response: isConfirmed, productIndex } };
    navigation.dispatch(CommonActions.navigate(prevRoute.name, { modalResponse }, { pop: true, merge: true }));
  };
  return (
    <ModalWrapper>
      <ModalPanel>
        <ModalTitle>Are you sure you want to remove this item?</ModalTitle>
        <ProductSummary {...product} price={product.maxprice} />
        <RemoveChoices onYes={() => sendResponse(true)} onNo={() => sendResponse(false)} />
      </ModalPanel>
    </ModalWrapper>
  );
}

/** An unfinished modal, which only the developers' test screen opens. "Yes, Continue" does nothing yet. */
export function ReorderWithBasketItemsModal() {
  const navigation = useNavigation();
  return (
    <ModalWrapper>
      <ModalPanel>
        <ModalTitle>Are you sure you want to reorder your entire transaction?</ModalTitle>
        <ModalText>
          By confirming, this transaction will be added on top of the current 3 items in your basket.
        </ModalText>
        <ConfirmChoices confirmTitle="Yes, Continue" onNo={navigation.goBack} />
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 10, marginTop: 20 } });
