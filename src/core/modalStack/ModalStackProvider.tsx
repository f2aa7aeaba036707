import { type ReactNode, useState, useSyncExternalStore } from 'react';

import { CoverableContent } from '@/platform/views/CoverableContent';

import { useRegisterWhileMounted } from '../hooks/useRegisterWhileMounted';
import { ModalStack } from './contexts';
import { createModalStack } from './createModalStack';
import { ModalContentRenderer } from './ModalContentRenderer';
import type { ModalController } from './types';

const mountedControllers = new Set<ModalController>();

export function ModalStackProvider({ children }: { children?: ReactNode }) {
  const [controller] = useState(createModalStack);
  // `ModalStackProvider.getRef` returns the registered controller to code outside of this provider.
  useRegisterWhileMounted(mountedControllers, controller);
  // While a modal is open, `CoverableContent` hides the children from the phone's screen reader.
  const isCovered = useSyncExternalStore(controller.subscribe, () => controller.getStack().length > 0);

  return (
    <ModalStack value={controller}>
      <CoverableContent isCovered={isCovered}>{children}</CoverableContent>
      <ModalContentRenderer controller={controller} />
    </ModalStack>
  );
}

ModalStackProvider.getRef = () => [...mountedControllers].at(-1);
