import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isLeavingPrevented } from '@/core/hooks/usePreventLeaving';

import { KeyboardAV } from '../layout/KeyboardAV';
import { Dialog } from './Dialog';

type ModalWrapperProps = {
  children?: ReactNode;
  /** Name of the modal for screen readers. Defaults to its first heading. */
  label?: string;
  /** Style of the view around the children. */
  containerProps?: StyleProp<ViewStyle>;
  /** Keeps the modal open when the user presses beside its panel. */
  disableBackgroundExit?: boolean;
  /** Called instead of closing the modal. To close the modal, call `leaveModal`. */
  goBack?: (leaveModal: () => void) => void;
};

/** The screen of a modal that has its own route. A press beside the modal's panel closes the modal. */
export function ModalWrapper({
  children,
  label,
  containerProps,
  disableBackgroundExit,
  goBack: customGoBack,
}: ModalWrapperProps) {
  const navigation = useNavigation();
  const isLeavingRef = useRef(false);

  const handleBackgroundPress = () => {
    // Ignore the second press of a double press, which would also close the previous screen.
    if (isLeavingRef.current || isLeavingPrevented()) return;
    isLeavingRef.current = true;
    const leaveModal = () => navigation.goBack();
    if (customGoBack) customGoBack(leaveModal);
    else leaveModal();
  };

  return (
    <Dialog label={label} style={styles.screen}>
      <KeyboardAV style={styles.screen}>
        <Pressable
          testID="besideModal"
          aria-hidden
          tabIndex={-1}
          style={StyleSheet.absoluteFill}
          onPress={disableBackgroundExit === true ? undefined : handleBackgroundPress}
        />
        <View style={[containerProps ?? styles.centredContainer, styles.passTouches]}>{children}</View>
      </KeyboardAV>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%' },
  centredContainer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Touches beside the panel reach the background.
  passTouches: { pointerEvents: 'box-none' },
});
