import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useModalController } from '@/core/modalStack/contexts';
import { getFinalNamesForItem } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { lookOf, ProductListItemInfo } from '../components/ProductListItemInfo';
import { QuantityStepper } from '../components/QuantityStepper';
import { SwipeToDelete } from '../components/SwipeToDelete';
import { productInfoModal } from './PharmacyProductInfoModal';
import { type ItemLocation, useBasketItemActions } from './useBasketItemActions';
import type { ProductParams } from './useProductActions';

export const rowKeyOf = ({ itemid, profileid, name }: BasketItem, index: number) =>
  itemid ?? `basketItem_${index}_${profileid}_${name}`;

/** One line of the basket, or of the copy that is being edited. */
export const Body__BasketItem = memo(function Body__BasketItem(props: ItemLocation & { basketItem: BasketItem }) {
  const { basketItem, ...place } = props;
  const product = basketItem.profileObject ?? basketItem;
  const { shownQuantity, action_updateQuantity } = useBasketItemActions(props);
  return (
    <SwipeToDelete onDelete={() => action_updateQuantity(0)}>
      <ProductRow product={product} {...place} controlWidth={96}>
        <QuantityStepper
          type="basketItem"
          name={getFinalNamesForItem(product).title}
          quantity={shownQuantity}
          onQuantityChange={action_updateQuantity}
        />
      </ProductRow>
    </SwipeToDelete>
  );
});

/** A product that opens its details, with a control at its right. */
export function ProductRow({ controlWidth, children, ...params }: ProductParams & RowProps) {
  const modals = useModalController();
  return (
    <View style={styles.row}>
      <Pressable role="button" onPress={() => modals.push(productInfoModal, { params })} style={styles.product}>
        <ProductListItemInfo {...lookOf(params.product)} />
      </Pressable>
      <View style={{ width: controlWidth }}>{children}</View>
    </View>
  );
}

type RowProps = { controlWidth: number; children: ReactNode };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingVertical: 8 },
  product: { flex: 1 },
});
