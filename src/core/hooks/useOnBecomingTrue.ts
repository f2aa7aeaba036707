import { useEffect, useEffectEvent, useRef } from 'react';

/** Runs the task each time the condition changes from false to true, but not when the component mounts. */
export function useOnBecomingTrue(condition: boolean, task: () => void): void {
  const runTask = useEffectEvent(task);
  const previousConditionRef = useRef(condition);
  useEffect(() => {
    if (condition && !previousConditionRef.current) runTask();
    previousConditionRef.current = condition;
  }, [condition]);
}
