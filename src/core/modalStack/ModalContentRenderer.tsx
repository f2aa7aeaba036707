import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';

import { useBackKey } from '../hooks/useBackKey';
import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { ObservableModalController } from './createModalStack';
import { ModalProvider } from './ModalProvider';
import { ModalRenderer } from './ModalRenderer';
import type { OpenModal } from './types';

export function ModalContentRenderer({ controller }: { controller: ObservableModalController }) {
  const openModals = useSyncExternalStore(controller.subscribe, controller.getStack);
  const { mountedModals, removeClosedModals } = useMountedModals(openModals);
  const isAnyModalOpen = openModals.length > 0;

  /** Closes the top modal when the patient presses beside the modal or uses the back key. */
  const dismissTopModal = () => {
    const topModal = controller.getStack().at(-1);
    const canDismiss = topModal?.options.disableBackgroundExit !== true && !isLeavingPrevented();
    if (!topModal || !canDismiss) return;
    topModal.options.onModalClose?.();
    // `onModalClose` may have changed the stack, so look up the modal's index only now.
    const stackIndex = controller.getStack().indexOf(topModal);
    controller.close({ index: stackIndex });
  };

  useBackKey(dismissTopModal, isAnyModalOpen);

  return (
    <FadeInOut
      isVisible={isAnyModalOpen}
      onHidden={removeClosedModals}
      style={[styles.background, { pointerEvents: isAnyModalOpen ? 'auto' : 'none' }]}
    >
      {mountedModals.map((modal, renderIndex) => {
        const Renderer = modal.modalRenderer ?? ModalRenderer;
        return (
          <ModalProvider key={modal.key} modal={modal} controller={controller}>
            <Renderer
              index={renderIndex}
              showScrim={renderIndex > 0}
              isOpen={openModals.includes(modal)}
              onDismiss={dismissTopModal}
              onFadedOut={removeClosedModals}
            />
          </ModalProvider>
        );
      })}
    </FadeInOut>
  );
}

const hasSameModals = (modals: readonly OpenModal[], otherModals: readonly OpenModal[]) =>
  modals.length === otherModals.length && modals.every((modal, index) => modal === otherModals[index]);

/**
 * Returns the open modals, followed by the closed modals that are still fading out. Call `removeClosedModals` when they
 * have faded out.
 */
function useMountedModals(openModals: readonly OpenModal[]) {
  const [previouslyMountedModals, setPreviouslyMountedModals] = useState(openModals);
  const isOpen = ({ key }: OpenModal) => openModals.some((openModal) => openModal.key === key);
  // A modal that was mounted before, but is no longer open, stays mounted during its fade-out.
  const closedModals = previouslyMountedModals.filter((modal) => !isOpen(modal));
  const mountedModals = [...openModals, ...closedModals];

  const hasChanged = !hasSameModals(mountedModals, previouslyMountedModals);
  if (hasChanged) setPreviouslyMountedModals(mountedModals);

  const removeClosedModals = () => setPreviouslyMountedModals(openModals);
  return { mountedModals, removeClosedModals };
}

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
});
