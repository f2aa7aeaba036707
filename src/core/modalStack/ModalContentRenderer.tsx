import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Fading } from '@/components/widgets/motion/Fading';

import { useBackKey } from '../hooks/useBackKey';
import { isLeavingPrevented } from '../hooks/usePreventLeaving';
import type { OpenModals } from './createModalStack';
import { ModalProvider } from './ModalProvider';
import { ModalRenderer } from './ModalRenderer';
import type { ModalEntry } from './types';

/** The open modals, over a dimmed screen. */
export function ModalContentRenderer({ modals }: { modals: OpenModals }) {
  const stack = useSyncExternalStore(modals.subscribe, modals.getStack);
  const [drawn, forgetClosed] = useDrawn(stack);
  const isOpen = stack.length > 0;

  const leave = () => {
    const top = modals.getStack().at(-1);
    if (!top || top.options.disableBackgroundExit === true || isLeavingPrevented()) return;
    top.options.onModalClose?.();
    modals.close({ index: modals.getStack().indexOf(top) });
  };

  useBackKey(leave, isOpen);

  return (
    <Fading shown={isOpen} onGone={forgetClosed} style={[styles.layer, { pointerEvents: isOpen ? 'auto' : 'none' }]}>
      {drawn.map((entry, index) => {
        const Renderer = entry.modalRenderer ?? ModalRenderer;
        return (
          <ModalProvider key={entry.key} entry={entry} modals={modals}>
            <Renderer
              index={index}
              showScrim={index > 0}
              isOpen={stack.includes(entry)}
              onLeave={leave}
              onGone={forgetClosed}
            />
          </ModalProvider>
        );
      })}
    </Fading>
  );
}

/** The open modals, then the closed ones that are still fading out. */
function useDrawn(stack: readonly ModalEntry[]) {
  const [drawn, setDrawn] = useState(stack);
  const closed = drawn.filter(({ key }) => !stack.some((open) => open.key === key));
  const next = [...stack, ...closed];
  if (next.length !== drawn.length || next.some((entry, place) => entry !== drawn[place])) setDrawn(next);

  return [next, () => setDrawn(stack)] as const;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000, backgroundColor: Theme.Colors.brand.scrim },
});
