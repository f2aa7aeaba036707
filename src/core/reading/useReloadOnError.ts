import { useState } from 'react';

import { useRetry } from './useRetry';

/**
 * For what fetches itself as it is drawn, such as a document or a picture: after a failure it is drawn again, by the rule
 * for all reads. `prepare` finds its address anew.
 */
export function useReloadOnError(prepare?: () => unknown) {
  const [state, setState] = useState<'loading' | 'failed' | 'trying' | 'shown'>('loading');
  /** From a failure until it shows. */
  const [isLacking, setLacking] = useState(false);
  function draw(as: 'loading' | 'trying') {
    setState(as);
    prepare?.();
  }
  // A try that is under way goes on: a large file takes its time.
  useRetry(isLacking, () => state === 'failed' && draw('trying'));

  return {
    isLoading: state === 'loading',
    /** Always but between a failure and the next try. */
    shouldRender: state !== 'failed',
    /** From a failure until it shows: where there is room for both, the message stays in front of each try. */
    hasFailed: state === 'failed' || state === 'trying',
    reload: () => draw('loading'),
    onLoad() {
      setState('shown');
      setLacking(false);
    },
    onError() {
      setState('failed');
      // What breaks after it has shown is itself at fault.
      setLacking(state !== 'shown');
    },
  };
}
