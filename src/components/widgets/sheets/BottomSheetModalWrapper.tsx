import type { BottomSheetFlatList, BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { type ComponentProps, type Ref, useImperativeHandle, useRef, useState } from 'react';

import type { SheetHandle } from './Sheet';
import { useSheetCode } from './useSheetCode';

export type SheetRef = Pick<SheetHandle, 'present' | 'dismiss' | 'close' | 'snapToIndex'>;

// Excludes `android_keyboardInputMode`, because its value "adjustResize" only works if the keyboard resizes the window.
// In this app, the keyboard covers the window instead.
type Props = Omit<BottomSheetModalProps, 'android_keyboardInputMode'> & {
  ref?: Ref<SheetRef>;
  /** Name of the sheet for screen readers. Defaults to its first heading. */
  label?: string;
  /** Called instead of closing the sheet when the backdrop is pressed. Must be the same function on each render. */
  onPressBackdrop?: () => void;
};

type SheetModule = typeof import('./Sheet');

let loadedModule: SheetModule | undefined;

/** The code for sheets is a third of the app's code. It is therefore only loaded when the first sheet opens. */
const loadSheetModule = async () => {
  loadedModule = await import('./Sheet');
  return loadedModule;
};

/** A `FlatList` for sheets. Its code is loaded together with the code of the sheet. */
export const SheetFlatList = ((props: ComponentProps<typeof BottomSheetFlatList>) =>
  loadedModule && <loadedModule.SheetFlatList {...props} />) as unknown as typeof BottomSheetFlatList;

/** A bottom sheet. Without `snapPoints`, it is as high as its content. */
export function BottomSheetModalWrapper({ ref, onDismiss, ...sheetProps }: Props) {
  const sheetRef = useRef<SheetHandle>(null);
  const [presentedSheet, setPresentedSheet] = useState<{ data: unknown }>();

  // `LazySheet` opens the sheet as soon as it is rendered, and sets `sheetRef` for the other methods.
  const renderLazySheet = (data: unknown) => setPresentedSheet({ data });
  useImperativeHandle(ref, () => ({
    present: renderLazySheet,
    dismiss: (...args) => sheetRef.current?.dismiss(...args),
    close: (...args) => sheetRef.current?.close(...args),
    snapToIndex: (...args) => sheetRef.current?.snapToIndex(...args),
  }));

  if (!presentedSheet) return null;
  const handleDismiss = () => {
    setPresentedSheet(undefined);
    onDismiss?.();
  };
  return <LazySheet {...sheetProps} sheetRef={sheetRef} data={presentedSheet.data} onDismiss={handleDismiss} />;
}

function LazySheet(props: ComponentProps<SheetModule['Sheet']> & { onDismiss: () => void }) {
  const sheetModule = useSheetCode(loadSheetModule, props.onDismiss);
  return sheetModule && <sheetModule.Sheet {...props} />;
}
