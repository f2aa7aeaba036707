/*
 * Draws one modal in layers: dimming if it isn't the lowest, a background that takes presses, and
 * the content, which fades in on top. `contextOf` wraps the controller in functions bound to this
 * entry, and the content gets them both as a prop and through `Modal`. The parent decides with
 * `isOpen` when the layers fade and take touches.
 */
import { useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Fading } from '@/components/widgets/Fading';

import { Modal } from './contexts';
import type { ModalContext, ModalController, ModalEntry } from './types';

type Props = {
  entry: ModalEntry;
  index: number;
  isOpen: boolean;
  modals: ModalController;
  /** A press beside the content. */
  onLeave: () => void;
  onGone: () => void;
};

/** One modal: its content over a background that closes it. */
export function ModalFrame({ entry, index, isOpen, modals, onLeave, onGone }: Props) {
  const { component: Content, containerProps } = entry;
  // Keeps one context value while the entry and the controller stay the same, so a change of
  // `isOpen` alone gives the consumers of `Modal` no new value.
  const modal = useMemo(() => contextOf(entry, modals), [entry, modals]);

  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: isOpen ? 'auto' : 'none' }]}>
      {index > 0 && <Fading shown={isOpen} style={[StyleSheet.absoluteFill, styles.dimmed]} />}
      <Pressable onPress={onLeave} tabIndex={-1} aria-hidden style={StyleSheet.absoluteFill} />
      <Fading shown={isOpen} slideFrom={-20} delay={100} onGone={onGone} style={styles.place}>
        <View role="dialog" aria-modal style={[containerProps ?? styles.centred, styles.open]}>
          <Modal value={modal}>
            <Content index={index} modal={modal} />
          </Modal>
        </View>
      </Fading>
    </View>
  );
}

/** The modal's own view of the stack. It finds its place by its key, which may have moved since. */
function contextOf(entry: ModalEntry, modals: ModalController): ModalContext {
  const withPlace = (action: (index: number) => void) => {
    // In a stack of a and b, b has index 1, but index 0 once a has closed, so each call looks it
    // up again.
    const index = modals.getStack().findIndex(({ key }) => key === entry.key);
    // The index is -1 after the entry has left the stack. `close` takes a negative index as the
    // top modal, so without this check a late call would close another modal.
    if (index >= 0) action(index);
  };
  return {
    data: entry,
    params: entry.params,
    options: entry.options,
    getStack: modals.getStack,
    close: () => withPlace((index) => modals.close({ index })),
    replace: (modal) => withPlace((index) => modals.replace(index, modal)),
    updateOptions: (options) => withPlace((index) => modals.updateOptions(index, options)),
  };
}

const styles = StyleSheet.create({
  dimmed: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  place: { flex: 1, pointerEvents: 'box-none' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  // Beside the content the background takes the touches.
  open: { pointerEvents: 'box-none' },
});
