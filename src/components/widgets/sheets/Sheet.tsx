import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  BottomSheetModal,
  type BottomSheetModalProps,
  BottomSheetModalProvider,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { type RefObject, useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DialogWindow } from '../../modal/Dialog';

export { BottomSheetFlatList as SheetFlatList } from '@gorhom/bottom-sheet';

export type SheetHandle = BottomSheetModal<unknown>;

type Props = BottomSheetModalProps & {
  handle: RefObject<SheetHandle | null>;
  data: unknown;
  label?: string;
  onPressBackdrop?: () => void;
};

/** An open sheet, with the ground that it stands on. */
export function Sheet({ handle, data, label, onPressBackdrop, children, ...props }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  useEffect(() => handle.current?.present(data), [handle, data]);
  const backdrop = useCallback(
    (place: BottomSheetBackdropProps) => <Backdrop {...place} onPress={onPressBackdrop} />,
    [onPressBackdrop],
  );

  const hasOwnHeight = props.enableDynamicSizing === false || typeof children === 'function';
  return (
    <DialogWindow label={label} onClose={() => handle.current?.dismiss()} onCovered={props.onDismiss}>
      <GestureHandlerRootView style={StyleSheet.absoluteFill}>
        <BottomSheetModalProvider>
          <BottomSheetModal
            ref={handle}
            enableDynamicSizing
            topInset={top}
            bottomInset={bottom}
            backdropComponent={backdrop}
            handleComponent={null}
            backgroundComponent={Background}
            // The package would announce a slider, and a phone would read all of it as one thing.
            accessible={false}
            accessibilityRole={null}
            accessibilityLabel={null}
            {...props}
          >
            {hasOwnHeight ? children : <BottomSheetView>{children}</BottomSheetView>}
          </BottomSheetModal>
        </BottomSheetModalProvider>
      </GestureHandlerRootView>
    </DialogWindow>
  );
}

/** Dims the screen from the sheet's first position on. */
function Backdrop(props: BottomSheetBackdropProps & { onPress?: () => void }) {
  return (
    <BottomSheetBackdrop
      {...props}
      accessibilityLabel="Close"
      accessibilityHint={null}
      pressBehavior={props.onPress ? 0 : 'close'}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
    />
  );
}

const Background = ({ style }: BottomSheetBackgroundProps) => <View style={[styles.background, style]} />;

const styles = StyleSheet.create({
  background: { borderRadius: 15, backgroundColor: 'white', pointerEvents: 'none' },
});
