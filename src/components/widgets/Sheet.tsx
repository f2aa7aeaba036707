import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  BottomSheetModal,
  type BottomSheetModalProps,
  BottomSheetModalProvider,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { type RefObject, useEffect } from 'react';
import { Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export { BottomSheetFlatList as SheetFlatList } from '@gorhom/bottom-sheet';

export type SheetHandle = BottomSheetModal<unknown>;

type Props = BottomSheetModalProps & { handle: RefObject<SheetHandle | null>; data: unknown };

/** An open sheet, with the ground that it stands on. */
export function Sheet({ handle, data, children, ...props }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  useEffect(() => handle.current?.present(data), [handle, data]);

  const hasOwnHeight = props.enableDynamicSizing === false || typeof children === 'function';
  return (
    <Modal transparent statusBarTranslucent onRequestClose={() => handle.current?.dismiss()}>
      <GestureHandlerRootView style={StyleSheet.absoluteFill}>
        <BottomSheetModalProvider>
          <BottomSheetModal
            ref={handle}
            enableDynamicSizing
            topInset={top}
            bottomInset={bottom}
            backdropComponent={Backdrop}
            handleComponent={null}
            {...props}
          >
            {hasOwnHeight ? children : <BottomSheetView>{children}</BottomSheetView>}
          </BottomSheetModal>
        </BottomSheetModalProvider>
      </GestureHandlerRootView>
    </Modal>
  );
}

/** Dims the screen from the sheet's first position on. */
function Backdrop(props: BottomSheetBackdropProps) {
  return <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} />;
}
