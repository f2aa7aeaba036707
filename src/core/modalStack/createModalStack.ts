import { blurFocusedElement } from '@/platform/input/focus';

import { type ContextStore, ObservableValue } from '../contextStore';
import type { AnyModal, ModalController, ModalInput, OpenModal } from './types';

export type ObservableModalController = ModalController & Pick<ContextStore<readonly OpenModal[]>, 'subscribe'>;

/** The last element of the stack is the top modal. */
export function createModalStack(): ObservableModalController {
  const stack = new ObservableValue<readonly OpenModal[]>([]);

  const show: ModalController['show'] = (modal, typedInput) => {
    const input = typedInput as ModalInput | undefined;
    // Create the modal only to get its key, which can depend on its params and options.
    const { key } = createOpenModal(modal, input);
    const previousModal = stack.value.find((openModal) => openModal.key === key);
    // `blurFocusedElement` returns a function that restores the focus, or nothing if no element has the focus.
    const restoreFocus = blurFocusedElement() ?? previousModal?.restoreFocus;
    const otherModals = stack.value.filter((openModal) => openModal !== previousModal);
    // If the modal is already open, the new params and options are merged into the previous ones.
    const newModal = createOpenModal(previousModal ?? modal, input);
    stack.set([...otherModals, { ...newModal, key, restoreFocus }]);
  };

  const removeModals = (startIndex: number, count: number) => {
    const remainingModals = [...stack.value];
    const [lowestRemovedModal] = remainingModals.splice(startIndex, count);
    if (!lowestRemovedModal) return;
    stack.set(remainingModals);
    const wasOnTop = startIndex === remainingModals.length;
    if (wasOnTop) lowestRemovedModal.restoreFocus?.();
  };

  const updateModal = (index: number, update: (openModal: OpenModal) => OpenModal) =>
    stack.set(stack.value.map((openModal, modalIndex) => (modalIndex === index ? update(openModal) : openModal)));

  return {
    show,
    push: show,
    pop: (count = 1) => removeModals(Math.max(0, stack.value.length - count), count),
    close({ index = -1 } = {}) {
      const topIndex = stack.value.length - 1;
      removeModals(index < 0 ? topIndex : index, 1);
    },
    replace: (index, modal) => updateModal(index, ({ restoreFocus }) => ({ ...createOpenModal(modal), restoreFocus })),
    updateOptions: (index, options) =>
      updateModal(index, (openModal) => ({ ...openModal, options: { ...openModal.options, ...options } })),
    getStack: stack.getState,
    subscribe: stack.subscribe,
  };
}

function createOpenModal(modal: AnyModal, input: ModalInput = {}): OpenModal {
  const params = { ...modal.params, ...input.params };
  const options = { ...modal.options, ...input.options };
  return { ...modal, params, options, key: getModalKey(modal, { params, options }) };
}

const getModalKey = ({ name, getId }: AnyModal, input: ModalInput): string => name + (getId?.(input) ?? '');
