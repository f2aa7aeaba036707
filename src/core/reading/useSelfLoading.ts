import { useState } from 'react';

import { useTryAgain } from './useTryAgain';

/**
 * For what fetches itself as it is drawn, such as a document or a picture: while `hasFailed`, a message stands in its
 * place, and by the rule for all reads it is drawn again. `prepare` finds its address anew.
 */
export function useSelfLoading(prepare?: () => unknown) {
  const [state, setState] = useState<'loading' | 'failed' | 'trying' | 'shown'>('loading');
  /** From a failure until it shows. */
  const [isLacking, setLacking] = useState(false);
  const hasFailed = state === 'failed';
  function draw(as: 'loading' | 'trying') {
    setState(as);
    prepare?.();
  }
  // A try that is under way goes on: a large file takes its time.
  useTryAgain(isLacking, () => hasFailed && draw('trying'));

  return {
    isLoading: state === 'loading',
    hasFailed,
    /** While it is drawn again by itself. Where there is room for both, the message stays in front. */
    isTrying: state === 'trying',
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
