import { type ReactNode, useMemo } from 'react';

import { Modal } from './contexts';
import type { ModalContext, ModalController, ModalEntry } from './types';

type Props = { entry: ModalEntry; modals: ModalController; children: ReactNode };

/** Gives everything inside a modal its own view of the stack. */
export function ModalProvider({ entry, modals, children }: Props) {
  const modal = useMemo(() => contextOf(entry, modals), [entry, modals]);
  return <Modal value={modal}>{children}</Modal>;
}

/** It finds its place by its key, which may have moved since. */
function contextOf(entry: ModalEntry, modals: ModalController): ModalContext {
  const withPlace = (action: (index: number) => void) => {
    const index = modals.getStack().findIndex(({ key }) => key === entry.key);
    if (index >= 0) action(index);
  };
  return {
    data: entry,
    params: entry.params,
    options: entry.options,
    getStack: modals.getStack,
    close: () => withPlace((index) => modals.close({ index })),
    replace: (modal) => withPlace((index) => modals.replace(index, modal)),
    updateOptions: (options) => withPlace((index) => modals.updateOptions(index, options)),
  };
}
