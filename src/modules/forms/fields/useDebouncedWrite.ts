import { useState } from 'react';

/** Delays a write by `delay` milliseconds. Each new write cancels the previous one and starts the delay again. */
export function createDebouncedWrite(delay: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let scheduledWrite: (() => void) | undefined;

  const cancel = () => {
    clearTimeout(timer);
    scheduledWrite = undefined;
  };
  const flush = () => {
    const write = scheduledWrite;
    cancel();
    write?.();
  };
  /** Replaces a write that is already scheduled. */
  const schedule = (write: () => void) => {
    cancel();
    scheduledWrite = write;
    timer = setTimeout(flush, delay);
  };
  return { schedule, flush, cancel };
}

export function useDebouncedWrite(delay = 200) {
  const [debouncedWrite] = useState(() => createDebouncedWrite(delay));
  return debouncedWrite;
}
