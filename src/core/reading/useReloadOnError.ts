import { useState } from 'react';

import { useRetry } from './useRetry';

/**
 * Reloads a component that fetches its own content, such as an image or a document viewer. After an error, the
 * component unmounts until the next attempt. `prepare` runs before each attempt except the first, for example to renew
 * the URL.
 */
export function useReloadOnError(prepare?: () => unknown) {
  const [status, setStatus] = useState<'loading' | 'failed' | 'retrying' | 'loaded'>('loading');
  /** True from an error until the content has loaded. */
  const [shouldRetry, setShouldRetry] = useState(false);

  function startAttempt(newStatus: 'loading' | 'retrying') {
    setStatus(newStatus);
    prepare?.();
  }
  useRetry(shouldRetry, () => {
    // A large file can take longer than the delay between two retries, so don't interrupt an attempt.
    if (status === 'failed') startAttempt('retrying');
  });

  return {
    isLoading: status === 'loading',
    /** False between an error and the next attempt. */
    shouldRenderContent: status !== 'failed',
    /**
     * True from an error until the content has loaded. Stays true during retries, so the error message doesn't flicker.
     */
    hasFailed: status === 'failed' || status === 'retrying',
    reload: () => startAttempt('loading'),
    onLoad() {
      setStatus('loaded');
      setShouldRetry(false);
    },
    onError() {
      setStatus('failed');
      // After the content has loaded, an error comes from the content itself, and a retry wouldn't help.
      setShouldRetry(status !== 'loaded');
    },
  };
}
