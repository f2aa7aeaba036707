import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  BottomSheetModal,
  type BottomSheetModalProps,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useBackKey } from '@/core/hooks/useBackKey';

type Props = BottomSheetModalProps & { ref?: Ref<BottomSheetModal> };

/** A sheet that rises from the bottom, as high as its content unless it is given snap points. */
export function BottomSheetModalWrapper({ ref, onChange, children, ...props }: Props) {
  const sheet = useRef<BottomSheetModal>(null);
  const [isOpen, setIsOpen] = useState(false);
  const { top, bottom } = useSafeAreaInsets();
  useImperativeHandle(ref, () => sheet.current as BottomSheetModal);

  useBackKey(() => {
    sheet.current?.dismiss();
    return true;
  }, isOpen);

  const hasOwnHeight = props.enableDynamicSizing === false || typeof children === 'function';
  return (
    <BottomSheetModal
      ref={sheet}
      enableDynamicSizing
      topInset={top}
      bottomInset={bottom}
      backdropComponent={Backdrop}
      handleComponent={null}
      onChange={(index, ...place) => {
        setIsOpen(index >= 0);
        onChange?.(index, ...place);
      }}
      {...props}
    >
      {hasOwnHeight ? children : <BottomSheetView>{children}</BottomSheetView>}
    </BottomSheetModal>
  );
}

/** Dims the screen from the sheet's first position on. */
function Backdrop(props: BottomSheetBackdropProps) {
  return <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} />;
}
