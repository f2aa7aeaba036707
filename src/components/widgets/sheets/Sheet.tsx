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
  sheetRef: RefObject<SheetHandle | null>;
  /** Passed to the children if they are a function. */
  data: unknown;
  label?: string;
  onPressBackdrop?: () => void;
};

export function Sheet({ sheetRef, data: sheetData, label, onPressBackdrop, children, ...modalProps }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  useEffect(() => sheetRef.current?.present(sheetData), [sheetRef, sheetData]);
  const renderBackdrop = useCallback(
    (backdropProps: BottomSheetBackdropProps) => <Backdrop {...backdropProps} onPress={onPressBackdrop} />,
    [onPressBackdrop],
  );

  const isAsHighAsContent = modalProps.enableDynamicSizing !== false && typeof children !== 'function';
  return (
    <DialogWindow label={label} onClose={() => sheetRef.current?.dismiss()} onScreenCovered={modalProps.onDismiss}>
      <GestureHandlerRootView style={StyleSheet.absoluteFill}>
        <BottomSheetModalProvider>
          <BottomSheetModal
            ref={sheetRef}
            enableDynamicSizing
            topInset={top}
            bottomInset={bottom}
            backdropComponent={renderBackdrop}
            handleComponent={null}
            backgroundComponent={Background}
            // By default, screen readers treat the sheet and all of its content as one slider.
            accessible={false}
            accessibilityRole={null}
            accessibilityLabel={null}
            {...modalProps}
          >
            {isAsHighAsContent ? <BottomSheetView>{children}</BottomSheetView> : children}
          </BottomSheetModal>
        </BottomSheetModalProvider>
      </GestureHandlerRootView>
    </DialogWindow>
  );
}

const CLOSED_INDEX = -1;
const FIRST_SNAP_POINT_INDEX = 0;

/** Darkens the screen behind the sheet. By default, a press closes the sheet. With `onPress`, the sheet stays open. */
function Backdrop({ onPress, ...backdropProps }: BottomSheetBackdropProps & { onPress?: () => void }) {
  // With an index, a press moves the sheet to this snap point instead of closing the sheet.
  const pressBehavior = onPress ? FIRST_SNAP_POINT_INDEX : 'close';
  return (
    <BottomSheetBackdrop
      {...backdropProps}
      onPress={onPress}
      accessibilityLabel="Close"
      accessibilityHint={null}
      pressBehavior={pressBehavior}
      appearsOnIndex={FIRST_SNAP_POINT_INDEX}
      disappearsOnIndex={CLOSED_INDEX}
    />
  );
}

const Background = ({ style }: BottomSheetBackgroundProps) => <View style={[styles.background, style]} />;

const styles = StyleSheet.create({
  background: { borderRadius: 15, backgroundColor: 'white', pointerEvents: 'none' },
});
