import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { formatMoney } from '@/core/money';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { getProductID, getUniqueKey } from '@/modules/orders/basket/items';
import { sendEvent } from '@/platform/reports/analytics';

import { ButtonRow, CloseButton } from '../components/modalParts';
import { ProductImage } from '../components/ProductImage';
import { getProductInfo, type ProductInfo } from '../components/ProductListItemInfo';
import { RxIcon } from '../components/ProductNames';
import { QuantityStepper } from '../components/QuantityStepper';
import { showSuccessAfter } from '../messages';
import { InfoIcon, noPriceModal } from './NoPriceModal';
import { type ProductParams, useProductActions } from './useProductActions';

function PharmacyProductInfoModal({ modal: { params, close } }: ModalContentProps<ProductParams>) {
  /** Saved when the patient presses "Update". */
  const [enteredQuantity, setEnteredQuantity] = useState<number>();
  const resetQuantity = () => setEnteredQuantity(undefined);
  const productActions = useProductActions(params, resetQuantity);
  const { savedQuantity: basketQuantity, isLoading, isAdding } = productActions;
  const isInBasket = !!basketQuantity;
  // After the product was removed from the basket, the entered quantity no longer applies.
  if (enteredQuantity !== undefined && !isInBasket) resetQuantity();
  const stepperQuantity = enteredQuantity ?? basketQuantity ?? 0;
  const isUnchanged = stepperQuantity === basketQuantity;

  const productInfo = getProductInfo(params.product);
  const item_id = getProductID(params.product) || 'custom_item';
  const item_name = productInfo.title;
  useEffect(() => {
    void sendEvent('view_item', { items: [{ item_id, item_name }] });
  }, [item_id, item_name]);

  const updateQuantity = () => {
    const isTyped = false;
    productActions.action_updateQuantity(stepperQuantity, isTyped, () => {
      close();
      showSuccessAfter(200, 'Quantity updated successfully');
    });
  };
  const loadingText = <Text xClass="Body1">{isAdding ? 'Adding to basket...' : 'Updating quantity...'}</Text>;

  return (
    <ModalPanel isLoading={isLoading} loadingComponent={loadingText}>
      <CloseButton onPress={close} />
      <ProductImage imageURI={productInfo.productImage} style={[styles.image, { height: isInBasket ? 100 : 200 }]} />
      <NamesAndPrice {...productInfo} />
      <SnackbarConsumer position="top" />
      {isInBasket ? (
        <>
          <QuantityStepper
            name={productInfo.title}
            quantity={stepperQuantity}
            onQuantityChange={setEnteredQuantity}
            autoFocus
            reportsTypedZero
          />
          <ButtonRow>
            <Button title="Cancel" xClass={['btn004Unselected', 'flex']} onPress={close} />
            <Button
              title="Update"
              xClass={[isUnchanged ? 'btn004BlueDisabled' : 'btn004Blue', 'flex']}
              disabled={isUnchanged}
              onPress={updateQuantity}
            />
          </ButtonRow>
        </>
      ) : (
        <Button title="Add to Basket" xClass="btn004Blue" onPress={() => productActions.action_addProduct()} />
      )}
    </ModalPanel>
  );
}

function NamesAndPrice({ title, subtitle, isPrescription, price }: ProductInfo) {
  const modals = useModalController();
  const rxIcon = isPrescription && <RxIcon />;
  const hasSubtitle = !!subtitle;
  return (
    <View style={styles.namesAndPrice}>
      <ScrollView contentContainerStyle={styles.row}>
        {!hasSubtitle && rxIcon}
        <Text role="heading" xClass={['Title1', 'flex']}>
          {title}
        </Text>
      </ScrollView>
      {hasSubtitle && (
        <View style={styles.row}>
          {rxIcon}
          <Text xClass={['Body1', 'gray400', 'flex']}>{subtitle}</Text>
        </View>
      )}
      {price ? (
        <Text xClass="Body2">{formatMoney(price)}</Text>
      ) : (
        <Touchable onPress={() => modals.push(noPriceModal, { params: { priceTBD: true } })} style={styles.row}>
          <Text xClass="Body1">Price to be determined</Text>
          <InfoIcon size={16} />
        </Touchable>
      )}
    </View>
  );
}

export const productInfoModal: ModalSettings<ProductParams> = {
  name: 'Modal__PharmacyProductInfo',
  component: PharmacyProductInfoModal,
  getId: ({ params }) => getUniqueKey({ basketItem: params?.product, prescriptionID: params?.prescriptionID }),
};

const styles = StyleSheet.create({
  // A long name first takes space from the image. The name scrolls only if it still doesn't fit.
  image: { flexShrink: 99 },
  namesAndPrice: { flexShrink: 1, gap: 6, marginVertical: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
