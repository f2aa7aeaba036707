import { ObservableValue } from '@/core/contextStore';

/**
 * By the line: the patient's last number, for as long as it waits, is on its way or is being asked about. All that show
 * the line share it, such as its row and the product's details.
 */
export const pendingQuantities = new ObservableValue<Record<string, { quantity: number }>>({});

/** Ends once the line is wanted in another quantity, or no longer waits for this one. */
export const waitForOtherQuantity = (line: string, one: object) =>
  new Promise<void>((resolve) => {
    const stop = pendingQuantities.subscribe(() => {
      if (pendingQuantities.value[line] === one) return;
      stop();
      resolve();
    });
  });

/** In milliseconds. A "4" may be on the way to "45". */
const pauses = { pressed: 600, typed: 1500 };

type Send = () => Promise<boolean>;

const waiting = new Set<Send>();

/** Sends a changed quantity after a pause, for the patient may go on pressing or typing. */
export function sendAfterDelay(send: Send, isTyped = false): void {
  let outcome: Promise<boolean> | undefined;
  const sendOnce = () => {
    clearTimeout(timer);
    outcome ??= send().finally(() => waiting.delete(sendOnce));
    return outcome;
  };
  const timer = setTimeout(sendOnce, isTyped ? pauses.typed : pauses.pressed);
  waiting.add(sendOnce);
}

/** For what is made of the back end's numbers: sends all that waits now. False where a number wasn't taken. */
export async function sendQuantities(): Promise<boolean> {
  while (waiting.size) {
    const outcomes = await Promise.all([...waiting].map((send) => send()));
    if (outcomes.includes(false)) return false;
  }
  return true;
}
