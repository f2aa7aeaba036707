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

import { CloseCorner, EvenChoices } from '../components/modalParts';
import { ProductImage } from '../components/ProductImage';
import { lookOf, type ProductInfo } from '../components/ProductListItemInfo';
import { RxIcon } from '../components/ProductNames';
import { QuantityStepper } from '../components/QuantityStepper';
import { tellSuccessAfter } from '../messages';
import { InfoIcon, noPriceModal } from './NoPriceModal';
import { type ProductParams, useProductActions } from './useProductActions';

function PharmacyProductInfoModal({ modal: { params, close } }: ModalContentProps<ProductParams>) {
  const [choice, setChoice] = useState<number>();
  const { quantity: stored, isLoading, isAdding, ...actions } = useProductActions(params, () => setChoice(undefined));
  if (choice !== undefined && !stored) setChoice(undefined);
  const chosen = choice ?? stored ?? 0;

  const look = lookOf(params.product);
  const item_id = getProductID(params.product) || 'custom_item';
  useEffect(() => void sendEvent('view_item', { items: [{ item_id, item_name: look.title }] }), [item_id, look.title]);

  const update = () =>
    actions.action_updateQuantity(chosen, false, () => {
      close();
      tellSuccessAfter(200, 'Quantity updated successfully');
    });
  const doing = <Text xClass="Body1">{isAdding ? 'Adding to basket...' : 'Updating quantity...'}</Text>;

  return (
    <ModalPanel isLoading={isLoading} loadingComponent={doing}>
      <CloseCorner onPress={close} />
      <ProductImage imageURI={look.productImage} style={{ height: stored ? 100 : 200, flexShrink: 99 }} />
      <Description {...look} />
      <SnackbarConsumer position="top" />
      {stored ? (
        <>
          <QuantityStepper
            name={look.title}
            quantity={chosen}
            onQuantityChange={setChoice}
            autoFocus
            reportsTypedZero
          />
          <EvenChoices>
            <Button title="Cancel" xClass={['btn004Unselected', 'flex']} onPress={close} />
            <Button
              title="Update"
              xClass={[chosen === stored ? 'btn004BlueDisabled' : 'btn004Blue', 'flex']}
              disabled={chosen === stored}
              onPress={update}
            />
          </EvenChoices>
        </>
      ) : (
        <Button title="Add to Basket" xClass="btn004Blue" onPress={() => actions.action_addProduct()} />
      )}
    </ModalPanel>
  );
}

function Description({ title, subtitle, isPrescription, price }: ProductInfo) {
  const modals = useModalController();
  return (
    <View style={styles.description}>
      <ScrollView contentContainerStyle={styles.line}>
        {isPrescription && !subtitle && <RxIcon />}
        <Text role="heading" xClass={['Title1', 'flex']}>
          {title}
        </Text>
      </ScrollView>
      {!!subtitle && (
        <View style={styles.line}>
          {isPrescription && <RxIcon />}
          <Text xClass={['Body1', 'gray400', 'flex']}>{subtitle}</Text>
        </View>
      )}
      {price ? (
        <Text xClass="Body2">{formatMoney(price)}</Text>
      ) : (
        <Touchable onPress={() => modals.push(noPriceModal, { params: { priceTBD: true } })} style={styles.line}>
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
  // A long name first takes the picture's room, and scrolls where that is not enough.
  description: { flexShrink: 1, gap: 6, marginVertical: 20 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
