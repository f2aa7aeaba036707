import { blurFocusedElement } from '@/platform/input/focus';

import { type ContextStore, ObservableValue } from '../contextStore';
import type { AnyModal, ModalController, ModalEntry, ModalInput } from './types';

export type ObservableModalController = ModalController & Pick<ContextStore<readonly ModalEntry[]>, 'subscribe'>;

/** Creates an empty stack of modals. The last entry of the stack is the top modal. */
export function createModalStack(): ObservableModalController {
  const stack = new ObservableValue<readonly ModalEntry[]>([]);

  const show: ModalController['show'] = (modal, typedInput) => {
    const input = typedInput as ModalInput | undefined;
    const { key } = createEntry(modal, input);
    const openEntry = stack.value.find((entry) => entry.key === key);
    const restoreFocus = blurFocusedElement() ?? openEntry?.restoreFocus;
    const otherEntries = stack.value.filter((entry) => entry !== openEntry);
    // If the modal is already open, the new params and options are merged into the previous ones.
    const newEntry = createEntry(openEntry ?? modal, input);
    stack.set([...otherEntries, { ...newEntry, key, restoreFocus }]);
  };

  const removeEntries = (startIndex: number, count: number) => {
    const remainingEntries = [...stack.value];
    const [lowestRemovedEntry] = remainingEntries.splice(startIndex, count);
    if (!lowestRemovedEntry) return;
    stack.set(remainingEntries);
    // If another modal is still open above the removed one, the focus stays there.
    const wasOnTop = startIndex === remainingEntries.length;
    if (wasOnTop) lowestRemovedEntry.restoreFocus?.();
  };

  const updateEntry = (index: number, update: (entry: ModalEntry) => ModalEntry) =>
    stack.set(stack.value.map((entry, entryIndex) => (entryIndex === index ? update(entry) : entry)));

  return {
    show,
    push: show,
    pop: (count = 1) => removeEntries(Math.max(0, stack.value.length - count), count),
    close({ index = -1 } = {}) {
      const topIndex = stack.value.length - 1;
      removeEntries(index < 0 ? topIndex : index, 1);
    },
    replace: (index, modal) => updateEntry(index, ({ restoreFocus }) => ({ ...createEntry(modal), restoreFocus })),
    updateOptions: (index, options) =>
      updateEntry(index, (entry) => ({ ...entry, options: { ...entry.options, ...options } })),
    getStack: stack.getState,
    subscribe: stack.subscribe,
  };
}

function createEntry(modal: AnyModal, input: ModalInput = {}): ModalEntry {
  const params = { ...modal.params, ...input.params };
  const options = { ...modal.options, ...input.options };
  return { ...modal, params, options, key: getModalKey(modal, { params, options }) };
}

/** Returns the key that identifies an open modal in the stack. */
const getModalKey = ({ name, getId }: AnyModal, input: ModalInput): string => name + (getId?.(input) ?? '');
