import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useModalController } from '@/core/modalStack/contexts';
import { getFinalNamesForItem } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { getProductInfo, ProductListItemInfo } from '../components/ProductListItemInfo';
import { QuantityStepper } from '../components/QuantityStepper';
import { SwipeToDelete } from '../components/SwipeToDelete';
import { productInfoModal } from './PharmacyProductInfoModal';
import { type BasketSection, useBasketItemActions } from './useBasketItemActions';
import type { ProductParams } from './useProductActions';

export const getRowKey = ({ itemid, profileid, name }: BasketItem, index: number) =>
  itemid ?? `basketItem_${index}_${profileid}_${name}`;

type BasketItemProps = BasketSection & { basketItem: BasketItem };

export const Body__BasketItem = memo(function Body__BasketItem(props: BasketItemProps) {
  const { basketItem, prescriptionID, isTemporary } = props;
  // An item that is not in the catalogue has no `profileObject`. Its name is in the basket item itself.
  const product = basketItem.profileObject ?? basketItem;
  const { displayedQuantity, action_updateQuantity } = useBasketItemActions(props);
  return (
    <SwipeToDelete onDelete={() => action_updateQuantity(0)}>
      <ProductRow product={product} prescriptionID={prescriptionID} isTemporary={isTemporary} childrenWidth={96}>
        <QuantityStepper
          type="basketItem"
          name={getFinalNamesForItem(product).title}
          quantity={displayedQuantity}
          onQuantityChange={action_updateQuantity}
        />
      </ProductRow>
    </SwipeToDelete>
  );
});

type RowProps = ProductParams & {
  childrenWidth: number;
  children: ReactNode;
};

export function ProductRow({ childrenWidth, children, ...productParams }: RowProps) {
  const modals = useModalController();
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        onPress={() => modals.push(productInfoModal, { params: productParams })}
        style={styles.product}
      >
        <ProductListItemInfo {...getProductInfo(productParams.product)} />
      </Pressable>
      <View style={{ width: childrenWidth }}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingVertical: 8 },
  product: { flex: 1 },
});
