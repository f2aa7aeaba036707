import { FlashList as BareList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

export type { FlashListProps, FlashListRef, ListRenderItemInfo } from '@shopify/flash-list';

/** The windowed list, made safe for data that shrinks while its rows are being measured. */
export function FlashList<Item>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) {
  return <BareList CellRendererComponent={Cell} {...props} />;
}

/** A size arrives a moment after it changed. By then its row's place may be gone, at which the list throws. */
function Cell({ onLayout, index: _, ...props }: ViewProps & { index: number }) {
  const report = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (failure) {
      if (!String(failure).includes('not enough layouts')) throw failure;
    }
  };
  return <View {...props} onLayout={report} />;
}
