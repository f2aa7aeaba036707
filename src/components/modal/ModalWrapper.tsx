import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isLeavingPrevented } from '@/core/hooks/usePreventLeaving';

import { KeyboardAV } from '../layout/KeyboardAV';
import { Dialog } from './Dialog';

type ModalWrapperProps = {
  children?: ReactNode;
  /** What a screen reader calls the modal; its first heading by default. */
  label?: string;
  /** Style of the view that holds the children. */
  containerProps?: StyleProp<ViewStyle>;
  disableBackgroundExit?: boolean;
  /** Leaves in the modal's own way: it gets the step back and decides when to take it. */
  goBack?: (leave: () => void) => void;
};

/** The frame of a modal that is a screen of its own: a press beside its panel leaves it, once. */
export function ModalWrapper({ children, label, containerProps, disableBackgroundExit, goBack }: ModalWrapperProps) {
  const navigation = useNavigation();
  const isLeaving = useRef(false);

  const leaveOnce = () => {
    if (isLeaving.current || isLeavingPrevented()) return;
    isLeaving.current = true;
    const leave = () => navigation.goBack();
    if (goBack) goBack(leave);
    else leave();
  };

  return (
    <Dialog label={label} style={styles.flex}>
      <KeyboardAV style={styles.flex}>
        <Pressable
          testID="besideModal"
          aria-hidden
          tabIndex={-1}
          style={StyleSheet.absoluteFill}
          onPress={disableBackgroundExit === true ? undefined : leaveOnce}
        />
        <View style={[containerProps ?? styles.flexCenter, styles.untouched]}>{children}</View>
      </KeyboardAV>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  flex: { flex: 1, width: '100%' },
  flexCenter: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  untouched: { pointerEvents: 'box-none' },
});
