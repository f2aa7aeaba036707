import { takeFocus } from '@/platform/focus';

import type { ModalController, ModalEntry, ModalInput, ModalSettings } from './types';

export type OpenModals = ModalController & { subscribe: (listener: () => void) => () => void };

/** A stack of open modals, the top one last. */
export function createModalStack(): OpenModals {
  const listeners = new Set<() => void>();
  let stack: readonly ModalEntry[] = [];

  const change = (next: readonly ModalEntry[]) => {
    stack = next;
    for (const listener of listeners) listener();
  };

  const show = (modal: ModalSettings, input?: ModalInput) => {
    const { key } = entryOf(modal, input);
    const open = stack.find((entry) => entry.key === key);
    const giveFocusBack = takeFocus() ?? open?.giveFocusBack;
    change([...stack.filter((entry) => entry !== open), { ...entryOf(open ?? modal, input), key, giveFocusBack }]);
  };

  const remove = (from: number, count: number) => {
    const rest = [...stack];
    const [lowest] = rest.splice(from, count);
    if (!lowest) return;
    change(rest);
    // Under another modal nobody can write.
    if (from === rest.length) lowest.giveFocusBack?.();
  };

  const put = (index: number, update: (entry: ModalEntry) => ModalEntry) =>
    change(stack.map((entry, place) => (place === index ? update(entry) : entry)));

  return {
    show,
    push: show,
    pop: (count = 1) => remove(Math.max(0, stack.length - count), count),
    close: ({ index = -1 } = {}) => remove(index < 0 ? stack.length - 1 : index, 1),
    replace: (index, modal) => put(index, ({ giveFocusBack }) => ({ ...entryOf(modal), giveFocusBack })),
    updateOptions: (index, options) => put(index, (entry) => ({ ...entry, options: { ...entry.options, ...options } })),
    getStack: () => stack,
    subscribe: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

function entryOf(modal: ModalSettings, input: ModalInput = {}): ModalEntry {
  const params = { ...modal.params, ...input.params };
  const options = { ...modal.options, ...input.options };
  return { ...modal, params, options, key: modal.name + (modal.getId?.({ params, options }) ?? '') };
}
