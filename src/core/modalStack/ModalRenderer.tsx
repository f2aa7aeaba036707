import { Pressable, StyleSheet, View } from 'react-native';

import { KeyboardAV } from '@/components/layout/KeyboardAV';
import { Dialog } from '@/components/modal/Dialog';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';

import { useModal } from './contexts';
import { ModalMessages } from './ModalMessages';
import type { ModalRendererProps } from './types';

/** Renders one modal. A press beside the modal's content closes the modal. */
export function ModalRenderer({ index, showScrim, isOpen, onDismiss, onFadedOut }: ModalRendererProps) {
  const modal = useModal();
  const { component: Content, containerProps, label } = modal.data;

  return (
    <Dialog
      label={label}
      isOpen={isOpen}
      style={[StyleSheet.absoluteFill, { pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      {showScrim && <FadeInOut isVisible={isOpen} style={[StyleSheet.absoluteFill, styles.scrim]} />}
      <Pressable onPress={onDismiss} tabIndex={-1} aria-hidden style={StyleSheet.absoluteFill} />
      {/* Mount this before the content. Messages appear at the `SnackbarConsumer` that was mounted last, so a
          `SnackbarConsumer` in the content replaces this one. */}
      {isOpen && <ModalMessages />}
      <FadeInOut isVisible={isOpen} hiddenOffset={-20} delay={100} onHidden={onFadedOut} style={styles.fill}>
        <KeyboardAV style={styles.fill}>
          <View style={[containerProps ?? styles.centred, styles.touchThrough]}>
            <Content index={index} modal={modal} />
          </View>
        </KeyboardAV>
      </FadeInOut>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  scrim: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  fill: { flex: 1, pointerEvents: 'box-none' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Presses beside the content reach the `Pressable` behind it, which closes the modal.
  touchThrough: { pointerEvents: 'box-none' },
});
