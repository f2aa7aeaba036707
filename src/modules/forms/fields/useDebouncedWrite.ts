import { useState } from 'react';

export function createDebouncedWrite(delayMs: number) {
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
  const schedule = (write: () => void) => {
    cancel();
    scheduledWrite = write;
    timer = setTimeout(flush, delayMs);
  };
  return { schedule, flush, cancel };
}

export function useDebouncedWrite(delayMs = 200) {
  const [debouncedWrite] = useState(() => createDebouncedWrite(delayMs));
  return debouncedWrite;
}
