import { FlashList as BareList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type ComponentProps, type Ref, type RefObject, useLayoutEffect } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';

import { setRowOrder } from '@/platform/views/rowOrder';

export type { FlashListProps, FlashListRef, ListRenderItemInfo } from '@shopify/flash-list';

/** The windowed list, made safe for data that shrinks while its rows are being measured. */
export function FlashList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  return <BareList CellRendererComponent={Cell} {...props} />;
}

type CellProps = Omit<ComponentProps<typeof View>, 'ref'> & { ref: RefObject<null>; index: number };

function Cell({ onLayout, index, ...props }: CellProps) {
  const { ref } = props;
  useLayoutEffect(() => setRowOrder(ref.current, index), [ref, index]);
  // A size arrives a moment after it changed. By then its row's place may be gone, at which the list throws.
  const report = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (failure) {
      if (!String(failure).includes('not enough layouts')) throw failure;
    }
  };
  return <View {...props} onLayout={report} />;
}
