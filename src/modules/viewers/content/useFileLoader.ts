import { useEffect, useEffectEvent, useState } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { useRetry } from '@/core/reading/useRetry';
import { isOutage } from '@/core/requests/RequestFailure';
import { isWebURL } from '@/core/urls';

import { getViewerType } from './getViewerType';
import {
  removeHTML,
  type ScreenState,
  ShouldLoadViewers,
  type Source,
  type Sources,
  type SourceType,
  SourceTypePriority,
} from './sources';

/** "reload" if the patient has pressed "Reload File", "retry" for an automatic attempt after an outage. */
type LoadReason = 'opening' | 'reload' | 'retry';

type Options = {
  /** Without an id, the patient sees an error. */
  uploadid: string | undefined;
  findSources: (reason: LoadReason) => Promise<Sources>;
  /** True for a file that the app can't show although it supports other files of that type. */
  isUnsupported?: boolean;
  onUnsupported?: (source: Source, sourceType: SourceType) => void;
  /** Added to crash reports. */
  details: object;
};

type LoaderState = {
  uploadid?: string;
  /** False while `findSources` is running, and during the delay before the next source. */
  ready: boolean;
  screenState: ScreenState;
  sources: Sources;
  sourceType?: SourceType;
  password?: string;
  /** True after an outage, until the file has loaded. Meanwhile, the app keeps trying to load it. */
  isRetrying: boolean;
  /** True after a timeout if the file has no other URL to try. The file continues to load behind an error message. */
  isSlow: boolean;
  /** True after the file has loaded once. Any later error comes from the file itself, so a retry wouldn't help. */
  hasLoaded: boolean;
};

export type FileLoader = ReturnType<typeof useFileLoader>;

const initialState: LoaderState = {
  ready: false,
  screenState: 'LOADING',
  sources: {},
  isRetrying: false,
  isSlow: false,
  hasLoaded: false,
};

const nextSourceDelayMs = 1000;

/** After this time, the viewer tries the next source. If there is no other source, the file continues to load. */
const sourceTimeoutMs = 60_000;

/** Fetches the URLs of a file, and tries them in order until the file has loaded. */
export function useFileLoader({ uploadid, findSources, isUnsupported, onUnsupported, details }: Options) {
  const [storedState, setStoredState] = useState(initialState);
  const currentState = storedState.uploadid === uploadid ? storedState : initialState;
  const { ready, screenState, sources, sourceType, isRetrying, isSlow, hasLoaded } = currentState;
  const hasError = screenState.startsWith('ERROR');
  const startRequest = useLatestRequest();
  const nextSourceTimer = useTimer();

  const updateState = (changes: Partial<LoaderState>) =>
    setStoredState((previousState) =>
      previousState.uploadid === uploadid ? { ...previousState, ...changes } : previousState,
    );

  function fail(errorState: ScreenState, error?: unknown) {
    const canRetry = errorState !== 'ERROR_INVALID' && isOutage(error);
    updateState({ ready: true, screenState: errorState, isRetrying: canRetry && !hasLoaded, isSlow: false });
    logCrash('FileViewer', errorState)(error, [details, { sources: removeHTML(sources), sourceType }]);
  }

  async function loadFile(reason: LoadReason) {
    const isLatestRequest = startRequest();
    nextSourceTimer.stop();
    // During a retry, the error message stays visible.
    if (reason !== 'retry') setStoredState({ ...initialState, uploadid });
    if (!uploadid) return fail('ERROR_INVALID');
    try {
      const newSources = await findSources(reason);
      if (!isLatestRequest()) return;
      const firstSourceType = SourceTypePriority.find((type) => newSources[type]);
      const firstSource = firstSourceType && newSources[firstSourceType];
      if (!firstSource) return fail('ERROR_FETCH');

      const isSupported = !isUnsupported && !!getViewerType(uploadid, firstSource);
      // HTML is already complete, but a file still has to load from its URL.
      const supportedState = firstSource.html === undefined ? 'LOADING' : 'LOADED';
      updateState({
        ready: true,
        sources: newSources,
        sourceType: firstSourceType,
        screenState: isSupported ? supportedState : 'UNSUPPORTED',
      });
      if (!isSupported) onUnsupported?.(firstSource, firstSourceType);
    } catch (error) {
      if (isLatestRequest()) fail('ERROR_FETCH', error);
    }
  }

  const openFile = useEffectEvent(() => void loadFile('opening'));
  useEffect(() => openFile(), [uploadid]);

  useRetry(isRetrying, () => {
    // A large file can take longer than the delay between two retries, so don't interrupt an attempt.
    const isAttemptRunning = !ready || !hasError;
    return isAttemptRunning ? undefined : loadFile('retry');
  });

  const nextSourceType = getNextSourceType(sourceType, sources);

  function showNextSource() {
    if (nextSourceType) updateState({ ready: true, screenState: 'LOADING', sourceType: nextSourceType });
    else fail('ERROR_LOAD');
  }

  function handleLoadError() {
    updateState({ ready: false });
    nextSourceTimer.start(nextSourceDelayMs, showNextSource);
  }

  const isSourceLoading = ready && screenState === 'LOADING' && !isSlow;
  const handleSourceTimeout = () => {
    if (nextSourceType) handleLoadError();
    else updateState({ isSlow: true });
  };
  useTimeout(sourceTimeoutMs, handleSourceTimeout, isSourceLoading);

  const reload = () => {
    // A slow file is still loading. A new attempt would start from zero, so only hide the error message.
    if (isSlow) updateState({ isRetrying: false, isSlow: false });
    else void loadFile('reload');
  };

  const source = sourceType && sources[sourceType];
  const shouldRenderViewer = ready && !!source && ShouldLoadViewers.includes(screenState);
  const isLoadingBehindError = isRetrying || isSlow;
  const hasFailed = isLoadingBehindError || hasError;
  return {
    uploadid: currentState.uploadid,
    password: currentState.password,
    screenState,
    sources,
    sourceType,
    source,
    /** Whether there is anything to show: the file or an error message. */
    ready: ready || isLoadingBehindError,
    /** Whether to show an error message. Stays true during retries, so the message doesn't flicker. */
    hasFailed,
    isLoading: !hasFailed && (!ready || screenState === 'LOADING'),
    /** Stays true while an error message covers the file, so that the file continues to load. */
    shouldRenderViewer,
    isViewerVisible: shouldRenderViewer && !hasFailed,
    canShare: !!source && sourceType !== 'local' && isWebURL(source.uri),
    onLoad: () => updateState({ screenState: 'LOADED', isRetrying: false, isSlow: false, hasLoaded: true }),
    onLoadError: handleLoadError,
    askForPassword: () =>
      updateState({ screenState: 'PASSWORD_REQUIRED', password: undefined, isRetrying: false, isSlow: false }),
    submitPassword: (password: string) => updateState({ screenState: 'LOADING', password }),
    reload,
  };
}

/** Returns the type of the source to try after loading from the current source has failed. */
function getNextSourceType(sourceType: SourceType | undefined, sources: Sources): SourceType | undefined {
  if (!sourceType) return undefined;
  const nextIndex = SourceTypePriority.indexOf(sourceType) + 1;
  const nextType = SourceTypePriority[nextIndex];
  return nextType && sources[nextType] ? nextType : undefined;
}
