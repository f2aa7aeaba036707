import type { BottomSheetFlatList, BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { type ComponentProps, type Ref, useImperativeHandle, useRef, useState } from 'react';

import type { SheetHandle } from './Sheet';
import { useSheetCode } from './useSheetCode';

export type SheetRef = Pick<SheetHandle, 'present' | 'dismiss' | 'close' | 'snapToIndex'>;

// The window doesn't get smaller with the keyboard, so no sheet may count on it.
type Props = Omit<BottomSheetModalProps, 'android_keyboardInputMode'> & {
  ref?: Ref<SheetRef>;
  /** What a screen reader calls the sheet; its first heading by default. */
  label?: string;
  /** Takes the place of closing; the same function at every render. */
  onPressBackdrop?: () => void;
};

let loaded: typeof import('./Sheet') | undefined;

/** What sheets are made of is a third of the app's code, so it is loaded when the first one opens. */
const load = async () => {
  loaded = await import('./Sheet');
  return loaded;
};

/** A long list within a sheet. Its code has come with the sheet's, so the two show together. */
export const SheetFlatList = ((props: ComponentProps<typeof BottomSheetFlatList>) =>
  loaded && <loaded.SheetFlatList {...props} />) as unknown as typeof BottomSheetFlatList;

/** A sheet that rises from the bottom, as high as its content unless it is given snap points. */
export function BottomSheetModalWrapper({ ref, onDismiss, ...props }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const [opened, setOpened] = useState<{ data: unknown }>();

  useImperativeHandle(ref, () => ({
    present: (data) => setOpened({ data }),
    dismiss: (...how) => sheet.current?.dismiss(...how),
    close: (...how) => sheet.current?.close(...how),
    snapToIndex: (...place) => sheet.current?.snapToIndex(...place),
  }));

  if (!opened) return null;
  const close = () => {
    setOpened(undefined);
    onDismiss?.();
  };
  return <OpenSheet {...props} handle={sheet} data={opened.data} onDismiss={close} />;
}

function OpenSheet(props: ComponentProps<typeof import('./Sheet').Sheet> & { onDismiss: () => void }) {
  const code = useSheetCode(load, props.onDismiss);
  return code && <code.Sheet {...props} />;
}
