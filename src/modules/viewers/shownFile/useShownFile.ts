import { useEffect, useEffectEvent, useState } from 'react';

import { useTimeout } from '@/core/hooks/timers';
import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { useRetry } from '@/core/reading/useRetry';
import { isOutage } from '@/core/requests/RequestFailure';
import { isWebURL } from '@/core/urls';

import {
  type ScreenState,
  ShouldLoadViewers,
  type Source,
  type Sources,
  type SourceType,
  SourceTypePriority,
} from './constants';
import { viewerOf } from './viewerOf';

/** Why the addresses are looked for: the file is opened, "Reload File" is pressed, or it is tried again by itself. */
type Cause = 'opening' | 'reload' | 'retry';

type Options = {
  /** A new one starts anew. Without one there is nothing to show. */
  uploadid: string | undefined;
  findSources: (cause: Cause) => Promise<Sources>;
  /** Also a file of a known kind may be one for another app. */
  isUnsupported?: boolean;
  onUnsupported?: (source: Source, type: SourceType) => void;
  /** What crash reports tell of the file. */
  details: object;
};

type State = {
  uploadid?: string;
  /** False while the addresses are looked for, and between one address and the next. */
  ready: boolean;
  screenState: ScreenState;
  sources: Sources;
  sourceType?: SourceType;
  password?: string;
  /** From a failure that may pass until the file shows: the message stays in front of each try. */
  isLacking?: boolean;
  /** It has been loading for long, and goes on behind the message. */
  isSlow?: boolean;
  /** What breaks afterwards is itself at fault, and not fetched again and again. */
  hasShown?: boolean;
};

export type ShownFile = ReturnType<typeof useShownFile>;

const starting: State = { ready: false, screenState: 'LOADING', sources: {} };

const withoutMessage = { isLacking: false, isSlow: false };

/** In milliseconds, from a failure to the next address. */
const fallbackPause = 1000;
/** In milliseconds. An address that has shown nothing by then gives way to the next. The last one goes on. */
const longestWait = 60_000;

/** Finds a file's addresses, and goes from one to the next until it shows. */
export function useShownFile({ uploadid, findSources, isUnsupported, onUnsupported, details }: Options) {
  const [kept, setState] = useState(starting);
  const state = kept.uploadid === uploadid ? kept : starting;
  const { ready, screenState, sources, sourceType, isLacking = false, isSlow = false, hasShown } = state;
  const change = (fields: Partial<State>) =>
    setState((now) => (now.uploadid === uploadid ? { ...now, ...fields } : now));
  const ask = useLatestRequest();
  const fallback = useTimer();

  function fail(reason: ScreenState, failure?: unknown) {
    const mayPass = reason !== 'ERROR_INVALID' && isOutage(failure);
    change({ ready: true, screenState: reason, isLacking: mayPass && !hasShown, isSlow: false });
    logCrash('FileViewer', reason)(failure, [details, { sources: addressesOf(sources), sourceType }]);
  }

  async function setupFiles(cause: Cause) {
    const isNewest = ask();
    fallback.stop();
    if (cause !== 'retry') setState({ ...starting, uploadid });
    if (!uploadid) return fail('ERROR_INVALID');
    try {
      const found = await findSources(cause);
      if (!isNewest()) return;
      const type = SourceTypePriority.find((one) => found[one]);
      const source = type && found[type];
      if (!source) return fail('ERROR_FETCH');
      const canShow = !isUnsupported && !!viewerOf(uploadid, source);
      const shown = source.html === undefined ? 'LOADING' : 'LOADED';
      change({ ready: true, sources: found, sourceType: type, screenState: canShow ? shown : 'UNSUPPORTED' });
      if (!canShow) onUnsupported?.(source, type);
    } catch (failure) {
      if (isNewest()) fail('ERROR_FETCH', failure);
    }
  }

  const start = useEffectEvent(() => void setupFiles('opening'));
  // Each file has a setup of its own.
  useEffect(() => start(), [uploadid]);
  // A try that is under way goes on: a large file takes its time.
  useRetry(isLacking, () => ready && screenState.startsWith('ERROR') && setupFiles('retry'));

  const next = typeAfter(sourceType, sources);

  function tryNext() {
    if (next) change({ ready: true, screenState: 'LOADING', sourceType: next });
    else fail('ERROR_LOAD');
  }

  function onLoadError() {
    change({ ready: false });
    fallback.start(fallbackPause, tryNext);
  }
  // On a slow line a large file takes longer than that: it goes on loading, also after a press on "Reload File".
  const isWaiting = ready && screenState === 'LOADING' && !isSlow;
  useTimeout(longestWait, () => (next ? onLoadError() : change({ isSlow: true })), isWaiting);

  const source = sourceType && sources[sourceType];
  const isDrawn = ready && !!source && ShouldLoadViewers.includes(screenState);
  const isBehindMessage = isLacking || isSlow;
  const hasFailed = isBehindMessage || screenState.startsWith('ERROR');
  return {
    ...state,
    ready: ready || isBehindMessage,
    source,
    hasFailed,
    isLoading: !hasFailed && (!ready || screenState === 'LOADING'),
    /** Whether its viewer is there, be it behind the message of a failure. */
    isDrawn,
    isShown: isDrawn && !hasFailed,
    canShare: !!source && sourceType !== 'local' && isWebURL(source.uri),
    onLoad: () => change({ screenState: 'LOADED', ...withoutMessage, hasShown: true }),
    onLoadError,
    askForPassword: () => change({ screenState: 'PASSWORD_REQUIRED', password: undefined, ...withoutMessage }),
    submitPassword: (password: string) => change({ screenState: 'LOADING', password }),
    reload: () => (isSlow ? change(withoutMessage) : void setupFiles('reload')),
  };
}

/** Only the very next kind of address is tried. */
function typeAfter(type: SourceType | undefined, sources: Sources): SourceType | undefined {
  const next = type && SourceTypePriority[SourceTypePriority.indexOf(type) + 1];
  return next && sources[next] && next;
}

/** Without the text of a page, which is the doctor's. */
export const addressesOf = (sources: Sources) =>
  Object.fromEntries(Object.entries(sources).map(([type, { uri }]) => [type, { uri }]));
