import { type ReactNode, useMemo } from 'react';

import { Modal } from './contexts';
import type { ModalContext, ModalController, OpenModal } from './types';

type Props = { openModal: OpenModal; controller: ModalController; children: ReactNode };

/** Provides the open modal to `useModal`, together with functions that change or close the modal. */
export function ModalProvider({ openModal, controller, children }: Props) {
  const modal = useMemo(() => createModalContext(openModal, controller), [openModal, controller]);
  return <Modal value={modal}>{children}</Modal>;
}

function createModalContext(openModal: OpenModal, controller: ModalController): ModalContext {
  /** Runs the action with the modal's current index in the stack. Does nothing if the modal is closed. */
  const runWithIndex = (action: (index: number) => void) => {
    const index = controller.getStack().findIndex(({ key }) => key === openModal.key);
    if (index >= 0) action(index);
  };
  return {
    data: openModal,
    params: openModal.params,
    options: openModal.options,
    getStack: controller.getStack,
    close: () => runWithIndex((index) => controller.close({ index })),
    replace: (modal) => runWithIndex((index) => controller.replace(index, modal)),
    updateOptions: (options) => runWithIndex((index) => controller.updateOptions(index, options)),
  };
}
