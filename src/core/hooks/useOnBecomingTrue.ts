import { useEffect, useEffectEvent, useRef } from 'react';

/** Runs the task each time the condition comes true; not at the start. */
export function useOnBecomingTrue(condition: boolean, task: () => void): void {
  const run = useEffectEvent(task);
  const was = useRef(condition);
  useEffect(() => {
    if (condition && !was.current) run();
    was.current = condition;
  }, [condition]);
}
