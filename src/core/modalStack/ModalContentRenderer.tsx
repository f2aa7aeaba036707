import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Fading } from '@/components/widgets/motion/Fading';

import { useBackKey } from '../hooks/useBackKey';
import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { ObservableModalController } from './createModalStack';
import { ModalProvider } from './ModalProvider';
import { ModalRenderer } from './ModalRenderer';
import type { OpenModal } from './types';

/** Renders all open modals above a dark background. */
export function ModalContentRenderer({ controller }: { controller: ObservableModalController }) {
  const stack = useSyncExternalStore(controller.subscribe, controller.getStack);
  const { renderedModals, removeClosedModals } = useRenderedModals(stack);
  const isOpen = stack.length > 0;

  const dismissTopModal = () => {
    const topModal = controller.getStack().at(-1);
    if (!topModal || topModal.options.disableBackgroundExit === true || isLeavingPrevented()) return;
    topModal.options.onModalClose?.();
    controller.close({ index: controller.getStack().indexOf(topModal) });
  };

  useBackKey(dismissTopModal, isOpen);

  return (
    <Fading
      isVisible={isOpen}
      onHidden={removeClosedModals}
      style={[styles.background, { pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      {renderedModals.map((openModal, index) => {
        const Renderer = openModal.modalRenderer ?? ModalRenderer;
        return (
          <ModalProvider key={openModal.key} openModal={openModal} controller={controller}>
            <Renderer
              index={index}
              showScrim={index > 0}
              isOpen={stack.includes(openModal)}
              onDismiss={dismissTopModal}
              onGone={removeClosedModals}
            />
          </ModalProvider>
        );
      })}
    </Fading>
  );
}

/** Returns the open modals, followed by the closed modals that are still fading out. */
function useRenderedModals(stack: readonly OpenModal[]) {
  const [previousModals, setPreviousModals] = useState(stack);
  const closedModals = previousModals.filter(({ key }) => !stack.some((otherModal) => otherModal.key === key));
  const renderedModals = [...stack, ...closedModals];
  const hasChanged =
    renderedModals.length !== previousModals.length ||
    renderedModals.some((openModal, index) => openModal !== previousModals[index]);
  if (hasChanged) setPreviousModals(renderedModals);

  return { renderedModals, removeClosedModals: () => setPreviousModals(stack) };
}

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
});
