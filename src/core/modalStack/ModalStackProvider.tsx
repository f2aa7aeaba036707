import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';

import { ModalStack } from './contexts';
import { createModalStack } from './createModalStack';
import { ModalLayer } from './ModalLayer';
import type { ModalController } from './types';

/** Lets everything below it open modals, and draws them over it. */
export function ModalStackProvider({ children, ref }: { children?: ReactNode; ref?: Ref<ModalController> }) {
  const [modals] = useState(createModalStack);
  useImperativeHandle(ref, () => modals, [modals]);

  return (
    <ModalStack value={modals}>
      {children}
      <ModalLayer modals={modals} />
    </ModalStack>
  );
}
