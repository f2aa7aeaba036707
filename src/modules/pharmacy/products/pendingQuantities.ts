import { ObservableValue } from '@/core/contextStore';

/** An object and not a number, so that `===` can tell apart two changes that set the same quantity. */
type QuantityChange = { quantity: number };

/** Quantities that aren't saved yet, by the id of the basket item, or by `getItemKey` if the item has no id. */
export const pendingQuantities = new ObservableValue<Record<string, QuantityChange>>({});

/** Call this while `change` is pending. Resolves when `change` was saved or replaced. */
export const waitWhilePending = (quantityKey: string, change: QuantityChange) =>
  new Promise<void>((resolve) => {
    const unsubscribe = pendingQuantities.subscribe(() => {
      if (pendingQuantities.value[quantityKey] === change) return;
      unsubscribe();
      resolve();
    });
  });

/** In milliseconds. The delay is longer while typing, because a typed "4" can become "45". */
const saveDelays = { pressed: 600, typed: 1500 };

type ScheduledSave = {
  /** Resolves with false if the request has failed. */
  saveQuantity: () => Promise<boolean>;
  timer?: ReturnType<typeof setTimeout>;
  /** The result of `saveQuantity`. Undefined until the save starts. */
  result?: Promise<boolean>;
};

/** Includes saves that are already running. */
const scheduledSaves = new Set<ScheduledSave>();

/** Saves a quantity after a delay, because the patient can still be changing it. */
export function saveAfterDelay(saveQuantity: () => Promise<boolean>, { isTyped }: { isTyped: boolean }): void {
  const scheduledSave: ScheduledSave = { saveQuantity };
  const delay = isTyped ? saveDelays.typed : saveDelays.pressed;
  scheduledSave.timer = setTimeout(() => startSave(scheduledSave), delay);
  scheduledSaves.add(scheduledSave);
}

function startSave(scheduledSave: ScheduledSave): Promise<boolean> {
  clearTimeout(scheduledSave.timer);
  scheduledSave.result ??= scheduledSave.saveQuantity().finally(() => scheduledSaves.delete(scheduledSave));
  return scheduledSave.result;
}

/** Saves all pending quantities immediately. Returns false if a request has failed. */
export async function savePendingQuantities(): Promise<boolean> {
  // Finished saves are removed from the set. Loop, because the patient can change more quantities during the requests.
  while (scheduledSaves.size > 0) {
    const results = await Promise.all([...scheduledSaves].map((scheduledSave) => startSave(scheduledSave)));
    if (results.includes(false)) return false;
  }
  return true;
}
