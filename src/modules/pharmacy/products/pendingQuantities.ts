import { ObservableValue } from '@/core/contextStore';

/** Each change is a new object. So if the patient chooses the same quantity twice, `===` distinguishes the changes. */
type QuantityChange = { quantity: number };

/**
 * The quantities that the patient has chosen, but that are not saved yet. The keys are the ids of the basket items, or
 * their `getItemKey` if they have no id.
 */
export const pendingQuantities = new ObservableValue<Record<string, QuantityChange>>({});

/**
 * Call this while `change` is pending. Resolves when `change` was saved, or when the patient has changed the quantity
 * again.
 */
export const waitWhilePending = (quantityKey: string, change: QuantityChange) =>
  new Promise<void>((resolve) => {
    const unsubscribe = pendingQuantities.subscribe(() => {
      if (pendingQuantities.value[quantityKey] === change) return;
      unsubscribe();
      resolve();
    });
  });

/**
 * How long to wait before saving a quantity, in milliseconds. The delay is longer while typing: after a "4", the
 * patient can still type the "5" of "45".
 */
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
  // Finished saves are deleted from `scheduledSaves`. But meanwhile, the patient can change more quantities, so repeat
  // this until no save is left.
  while (scheduledSaves.size > 0) {
    const results = await Promise.all([...scheduledSaves].map((scheduledSave) => startSave(scheduledSave)));
    if (results.includes(false)) return false;
  }
  return true;
}
