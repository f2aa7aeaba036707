import { type ReactNode, useState, useSyncExternalStore } from 'react';

import { Covered } from '@/platform/views/Covered';

import { useRegisterWhileMounted } from '../hooks/useRegisterWhileMounted';
import { ModalStack } from './contexts';
import { createModalStack } from './createModalStack';
import { ModalContentRenderer } from './ModalContentRenderer';
import type { ModalController } from './types';

const mounted = new Set<ModalController>();

/** Lets everything below it open modals, and draws them over it. */
export function ModalStackProvider({ children }: { children?: ReactNode }) {
  const [modals] = useState(createModalStack);
  useRegisterWhileMounted(mounted, modals);
  const isCovered = useSyncExternalStore(modals.subscribe, () => modals.getStack().length > 0);

  return (
    <ModalStack value={modals}>
      <Covered isCovered={isCovered}>{children}</Covered>
      <ModalContentRenderer modals={modals} />
    </ModalStack>
  );
}

/** The modals of the provider that was mounted last. */
ModalStackProvider.getRef = () => [...mounted].at(-1);
