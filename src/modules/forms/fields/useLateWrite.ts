import { useState } from 'react';

/** Writes once somebody has stopped typing for a moment, or earlier when asked. */
export function createLateWrite(delay: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: (() => void) | undefined;

  const drop = () => {
    clearTimeout(timer);
    waiting = undefined;
  };
  const writeNow = () => {
    const write = waiting;
    drop();
    write?.();
  };
  const writeSoon = (write: () => void) => {
    drop();
    waiting = write;
    timer = setTimeout(writeNow, delay);
  };
  return { writeSoon, writeNow, drop };
}

export function useLateWrite(delay = 200) {
  const [late] = useState(() => createLateWrite(delay));
  return late;
}
