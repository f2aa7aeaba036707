import { ObservableValue } from '@/core/contextStore';

/**
 * A quantity that the patient has chosen. Each change creates a new object, so the app can distinguish two changes even
 * if both set the same number.
 */
type QuantityChange = { quantity: number };

/**
 * The quantities that the patient has chosen, but that are not saved yet. The keys are the ids of the basket items, or
 * their `getItemKey` if they have no id. All components that show an item share its quantity, for example the row in
 * the basket and the product details.
 */
export const pendingQuantities = new ObservableValue<Record<string, QuantityChange>>({});

/** Resolves when `change` is no longer pending: it was saved, or the patient has changed the quantity again. */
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

/** Saves a quantity. Resolves with false if the request has failed. */
type SaveQuantity = () => Promise<boolean>;

/** The saves that are scheduled or running. Each one removes itself from the set when it has ended. */
const scheduledSaves = new Set<SaveQuantity>();

/** Saves a quantity after a delay, because the patient can still be changing it. */
export function saveAfterDelay(saveQuantity: SaveQuantity, { isTyped }: { isTyped: boolean }): void {
  let savePromise: Promise<boolean> | undefined;
  /** Called by the timer, or earlier by `savePendingQuantities`. A second call doesn't save again. */
  const saveOnce = () => {
    clearTimeout(timer);
    savePromise ??= saveQuantity().finally(() => scheduledSaves.delete(saveOnce));
    return savePromise;
  };
  const timer = setTimeout(saveOnce, isTyped ? saveDelays.typed : saveDelays.pressed);
  scheduledSaves.add(saveOnce);
}

/** Saves all pending quantities without further delay. Returns false if a request has failed. */
export async function savePendingQuantities(): Promise<boolean> {
  // The patient can change more quantities while the requests are running.
  while (scheduledSaves.size) {
    const results = await Promise.all([...scheduledSaves].map((saveOnce) => saveOnce()));
    if (results.includes(false)) return false;
  }
  return true;
}
