import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  BottomSheetModal,
  type BottomSheetModalProps,
  BottomSheetModalProvider,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export type SheetRef = Pick<BottomSheetModal<unknown>, 'present' | 'dismiss' | 'close' | 'snapToIndex'>;

type Props = BottomSheetModalProps & { ref?: Ref<SheetRef> };

/**
 * A sheet that rises from the bottom, as high as its content unless it is given snap points. It brings along the ground
 * that sheets stand on, so that the app doesn't have to load it before somebody opens one.
 */
export function BottomSheetModalWrapper({ ref, onDismiss, children, ...props }: Props) {
  const sheet = useRef<BottomSheetModal<unknown>>(null);
  const [opened, setOpened] = useState<{ data: unknown }>();
  const { top, bottom } = useSafeAreaInsets();

  useImperativeHandle(ref, () => ({
    present: (data) => setOpened({ data }),
    dismiss: (...how) => sheet.current?.dismiss(...how),
    close: (...how) => sheet.current?.close(...how),
    snapToIndex: (...place) => sheet.current?.snapToIndex(...place),
  }));
  useEffect(() => {
    if (opened) sheet.current?.present(opened.data);
  }, [opened]);

  if (!opened) return null;
  const hasOwnHeight = props.enableDynamicSizing === false || typeof children === 'function';
  return (
    <Modal transparent statusBarTranslucent onRequestClose={() => sheet.current?.dismiss()}>
      <GestureHandlerRootView style={StyleSheet.absoluteFill}>
        <BottomSheetModalProvider>
          <BottomSheetModal
            ref={sheet}
            enableDynamicSizing
            topInset={top}
            bottomInset={bottom}
            backdropComponent={Backdrop}
            handleComponent={null}
            onDismiss={() => {
              setOpened(undefined);
              onDismiss?.();
            }}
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
