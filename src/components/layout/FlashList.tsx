import { type FlashListProps, type FlashListRef, FlashList as ShopifyFlashList } from '@shopify/flash-list';
import { type ComponentProps, type Ref, type RefObject, useLayoutEffect } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';

import { setRowOrder } from '@/platform/views/rowOrder';

export type { FlashListProps, FlashListRef, ListRenderItemInfo } from '@shopify/flash-list';

/** Shopify's `FlashList`, but it doesn't crash if rows are removed while they are being measured. */
export function FlashList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  return <ShopifyFlashList CellRendererComponent={RowContainer} {...props} />;
}

type RowContainerProps = Omit<ComponentProps<typeof View>, 'ref'> & { ref: RefObject<null>; index: number };

function RowContainer({ ref, onLayout, index, ...viewProps }: RowContainerProps) {
  // The list reuses rows, so their order in a browser's DOM becomes wrong. Screen readers need the visible order.
  useLayoutEffect(() => setRowOrder(ref.current, index), [ref, index]);

  const handleLayout = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (error) {
      // The list throws this error if a row was removed before its layout event arrived.
      const isRowRemoved = String(error).includes('not enough layouts');
      if (!isRowRemoved) throw error;
    }
  };
  return <View ref={ref} {...viewProps} onLayout={handleLayout} />;
}
