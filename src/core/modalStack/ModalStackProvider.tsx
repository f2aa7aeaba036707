import type { ReactNode, Ref } from 'react';

import type { ModalController } from './types';

export function ModalStackProvider({ children }: { children?: ReactNode; ref?: Ref<ModalController> }) {
  return children;
}

/** The controller of the stack that was mounted last. */
ModalStackProvider.getRef = (): ModalController | null => null;
