import { type ReactNode, useMemo } from 'react';

import { Modal } from './contexts';
import type { ModalContext, ModalController, OpenModal } from './types';

type Props = { modal: OpenModal; controller: ModalController; children: ReactNode };

/** Provides the modal to `useModal`, together with functions that change or close it. */
export function ModalProvider({ modal, controller, children }: Props) {
  const modalContext = useMemo(() => createModalContext(modal, controller), [modal, controller]);
  return <Modal value={modalContext}>{children}</Modal>;
}

function createModalContext(modal: OpenModal, controller: ModalController): ModalContext {
  /** Runs the action with the modal's current index in the stack. Does nothing if the modal is closed. */
  const runWithIndex = (action: (index: number) => void) => {
    const index = controller.getStack().findIndex(({ key }) => key === modal.key);
    if (index >= 0) action(index);
  };
  return {
    data: modal,
    params: modal.params,
    options: modal.options,
    getStack: controller.getStack,
    close: () => runWithIndex((index) => controller.close({ index })),
    replace: (newModal) => runWithIndex((index) => controller.replace(index, newModal)),
    updateOptions: (options) => runWithIndex((index) => controller.updateOptions(index, options)),
  };
}
