import { type ReactNode, useMemo } from 'react';

import { Modal } from './contexts';
import type { ModalContext, ModalController, ModalEntry } from './types';

type Props = { entry: ModalEntry; modals: ModalController; children: ReactNode };

/** Provides `useModal` to the components inside a modal. */
export function ModalProvider({ entry, modals, children }: Props) {
  const modal = useMemo(() => createModalContext(entry, modals), [entry, modals]);
  return <Modal value={modal}>{children}</Modal>;
}

function createModalContext(entry: ModalEntry, modals: ModalController): ModalContext {
  /** Runs the action with the modal's current index in the stack. Does nothing if the modal is closed. */
  const runWithIndex = (action: (index: number) => void) => {
    const index = modals.getStack().findIndex(({ key }) => key === entry.key);
    if (index >= 0) action(index);
  };
  return {
    data: entry,
    params: entry.params,
    options: entry.options,
    getStack: modals.getStack,
    close: () => runWithIndex((index) => modals.close({ index })),
    replace: (modal) => runWithIndex((index) => modals.replace(index, modal)),
    updateOptions: (options) => runWithIndex((index) => modals.updateOptions(index, options)),
  };
}
