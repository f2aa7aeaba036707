import { Pressable, StyleSheet, View } from 'react-native';

import { Dialog } from '@/components/modal/Dialog';
import { Fading } from '@/components/widgets/motion/Fading';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';
import { useModal } from './contexts';
import type { ModalRendererProps } from './types';

/** One modal: its content over a background that closes it. */
export function ModalRenderer({ index, showScrim, isOpen, onLeave, onGone }: ModalRendererProps) {
  const modal = useModal();
  const { component: Content, containerProps, label } = modal.data;

  return (
    <Dialog
      label={label}
      isOpen={isOpen}
      style={[StyleSheet.absoluteFill, { pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      {showScrim && <Fading shown={isOpen} style={[StyleSheet.absoluteFill, styles.dimmed]} />}
      <Pressable onPress={onLeave} tabIndex={-1} aria-hidden style={StyleSheet.absoluteFill} />
      {/* Before the content, so that a host of its own comes first. */}
      <View style={styles.messages}>{isOpen && <SnackbarConsumer position="top" handsBack />}</View>
      <Fading shown={isOpen} slideFrom={-20} delay={100} onGone={onGone} style={styles.place}>
        <View style={[containerProps ?? styles.centred, styles.open]}>
          <Content index={index} modal={modal} />
        </View>
      </Fading>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  dimmed: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  messages: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
  place: { flex: 1, pointerEvents: 'box-none' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Beside the content the background takes the touches.
  open: { pointerEvents: 'box-none' },
});
