import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Fading } from '@/components/widgets/motion/Fading';

import { useBackKey } from '../hooks/useBackKey';
import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { ObservableModalController } from './createModalStack';
import { ModalProvider } from './ModalProvider';
import { ModalRenderer } from './ModalRenderer';
import type { ModalEntry } from './types';

/** Renders all open modals above a dark background. */
export function ModalContentRenderer({ modals }: { modals: ObservableModalController }) {
  const stack = useSyncExternalStore(modals.subscribe, modals.getStack);
  const { renderedEntries, removeClosedEntries } = useRenderedEntries(stack);
  const isOpen = stack.length > 0;

  const dismissTopModal = () => {
    const topEntry = modals.getStack().at(-1);
    if (!topEntry || topEntry.options.disableBackgroundExit === true || isLeavingPrevented()) return;
    topEntry.options.onModalClose?.();
    modals.close({ index: modals.getStack().indexOf(topEntry) });
  };

  useBackKey(dismissTopModal, isOpen);

  return (
    <Fading
      shown={isOpen}
      onGone={removeClosedEntries}
      style={[styles.background, { pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      {renderedEntries.map((entry, index) => {
        const Renderer = entry.modalRenderer ?? ModalRenderer;
        return (
          <ModalProvider key={entry.key} entry={entry} modals={modals}>
            <Renderer
              index={index}
              showScrim={index > 0}
              isOpen={stack.includes(entry)}
              onDismiss={dismissTopModal}
              onGone={removeClosedEntries}
            />
          </ModalProvider>
        );
      })}
    </Fading>
  );
}

/** Returns the open modals, followed by the closed modals that are still fading out. */
function useRenderedEntries(stack: readonly ModalEntry[]) {
  const [previousEntries, setPreviousEntries] = useState(stack);
  const closedEntries = previousEntries.filter(({ key }) => !stack.some((openEntry) => openEntry.key === key));
  const renderedEntries = [...stack, ...closedEntries];
  const hasChanged =
    renderedEntries.length !== previousEntries.length ||
    renderedEntries.some((entry, index) => entry !== previousEntries[index]);
  if (hasChanged) setPreviousEntries(renderedEntries);

  return { renderedEntries, removeClosedEntries: () => setPreviousEntries(stack) };
}

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
});
