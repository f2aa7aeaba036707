import { blurFocusedElement } from '@/platform/input/focus';

import { type ContextStore, ObservableValue } from '../contextStore';
import type { AnyModal, ModalController, ModalEntry, ModalInput } from './types';

export type OpenModals = ModalController & Pick<ContextStore<readonly ModalEntry[]>, 'subscribe'>;

/** A stack of open modals, the top one last. */
export function createModalStack(): OpenModals {
  const stack = new ObservableValue<readonly ModalEntry[]>([]);

  const show: ModalController['show'] = (modal, given) => {
    const input = given as ModalInput | undefined;
    const { key } = entryOf(modal, input);
    const open = stack.value.find((entry) => entry.key === key);
    const giveFocusBack = blurFocusedElement() ?? open?.restoreFocus;
    const others = stack.value.filter((entry) => entry !== open);
    stack.set([...others, { ...entryOf(open ?? modal, input), key, restoreFocus: giveFocusBack }]);
  };

  const remove = (from: number, count: number) => {
    const rest = [...stack.value];
    const [lowest] = rest.splice(from, count);
    if (!lowest) return;
    stack.set(rest);
    // Under another modal nobody can write.
    if (from === rest.length) lowest.restoreFocus?.();
  };

  const put = (index: number, update: (entry: ModalEntry) => ModalEntry) =>
    stack.set(stack.value.map((entry, place) => (place === index ? update(entry) : entry)));

  return {
    show,
    push: show,
    pop: (count = 1) => remove(Math.max(0, stack.value.length - count), count),
    close: ({ index = -1 } = {}) => remove(index < 0 ? stack.value.length - 1 : index, 1),
    replace: (index, modal) => put(index, ({ restoreFocus }) => ({ ...entryOf(modal), restoreFocus })),
    updateOptions: (index, options) => put(index, (entry) => ({ ...entry, options: { ...entry.options, ...options } })),
    getStack: stack.getState,
    subscribe: stack.subscribe,
  };
}

function entryOf(modal: AnyModal, input: ModalInput = {}): ModalEntry {
  const params = { ...modal.params, ...input.params };
  const options = { ...modal.options, ...input.options };
  return { ...modal, params, options, key: getModalKey(modal, { params, options }) };
}

/** What tells an open modal from the others. */
const getModalKey = ({ name, getId }: AnyModal, input: ModalInput): string => name + (getId?.(input) ?? '');
