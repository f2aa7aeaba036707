import { Pressable, StyleSheet, View } from 'react-native';

import { KeyboardAV } from '@/components/layout/KeyboardAV';
import { Dialog } from '@/components/modal/Dialog';
import { Fading } from '@/components/widgets/motion/Fading';

import { useModal } from './contexts';
import { ModalMessages } from './ModalMessages';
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
      {isOpen && <ModalMessages />}
      <Fading shown={isOpen} slideFrom={-20} delay={100} onGone={onGone} style={styles.place}>
        <KeyboardAV style={styles.place}>
          <View style={[containerProps ?? styles.centred, styles.open]}>
            <Content index={index} modal={modal} />
          </View>
        </KeyboardAV>
      </Fading>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  dimmed: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  place: { flex: 1, pointerEvents: 'box-none' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Beside the content the background takes the touches.
  open: { pointerEvents: 'box-none' },
});
