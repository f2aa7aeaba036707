import { useEffect, useEffectEvent, useState } from 'react';

import { isWebPage } from '@/core/addresses';
import { useAfter } from '@/core/hooks/timers';
import { useNewest } from '@/core/hooks/useNewest';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { useTryAgain } from '@/core/reading/useTryAgain';
import { isOutage } from '@/core/requests/RequestFailure';

import {
  type ScreenState,
  ShouldLoadViewers,
  type Source,
  type Sources,
  type SourceType,
  SourceTypePriority,
} from './constants';
import { viewerOf } from './viewerOf';

type Options = {
  /** A new one starts anew. Without one there is nothing to show. */
  uploadid: string | undefined;
  findSources: (isReload: boolean) => Promise<Sources>;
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
};

export type ShownFile = ReturnType<typeof useShownFile>;

const starting: State = { ready: false, screenState: 'LOADING', sources: {} };

/** In milliseconds, from a failure to the next address. */
const fallbackPause = 1000;
/** In milliseconds. An address that has shown nothing by then has failed, though its host never said so. */
const longestWait = 60_000;

/** Finds a file's addresses, and goes from one to the next until it shows. */
export function useShownFile({ uploadid, findSources, isUnsupported, onUnsupported, details }: Options) {
  const [kept, setState] = useState(starting);
  const state = kept.uploadid === uploadid ? kept : starting;
  const { ready, screenState, sources, sourceType } = state;
  const change = (fields: Partial<State>) =>
    setState((now) => (now.uploadid === uploadid ? { ...now, ...fields } : now));
  const ask = useNewest();
  const fallback = useTimer();
  /** What breaks after it has shown is itself at fault, and not fetched again and again. */
  const [course, setCourse] = useState<'lacking' | 'shown'>();

  function fail(reason: ScreenState, failure?: unknown) {
    change({ ready: true, screenState: reason });
    const isLacking = reason !== 'ERROR_INVALID' && isOutage(failure);
    setCourse((former) => (former === 'shown' ? former : isLacking ? 'lacking' : undefined));
    logCrash('FileViewer', reason)(failure, [details, { sources: addressesOf(sources), sourceType }]);
  }

  async function setupFiles(isReload: boolean, isQuiet = false) {
    const isNewest = ask();
    fallback.stop();
    if (!isQuiet) setState({ ...starting, uploadid });
    if (!uploadid) return fail('ERROR_INVALID');
    try {
      const found = await findSources(isReload);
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

  const start = useEffectEvent(() => {
    setCourse(undefined);
    void setupFiles(false);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each file has a setup of its own
  useEffect(() => start(), [uploadid]);

  /** Only the very next kind of address is tried. */
  function tryNext() {
    const next = sourceType && SourceTypePriority[SourceTypePriority.indexOf(sourceType) + 1];
    if (next && sources[next]) change({ ready: true, screenState: 'LOADING', sourceType: next });
    else fail('ERROR_LOAD');
  }

  function onLoadError() {
    change({ ready: false });
    fallback.start(fallbackPause, tryNext);
  }
  useAfter(longestWait, onLoadError, ready && screenState === 'LOADING');

  // The message stays until there is something to show. A try that is under way goes on: a large file takes its time.
  useTryAgain(course === 'lacking', () => ready && screenState.startsWith('ERROR') && setupFiles(true, true));

  const source = sourceType && sources[sourceType];
  return {
    ...state,
    source,
    isLoading: !ready || screenState === 'LOADING',
    isShown: ready && !!source && ShouldLoadViewers.includes(screenState),
    canShare: !!source && sourceType !== 'local' && isWebPage(source.uri),
    onLoad() {
      if (screenState === 'LOADING') change({ screenState: 'LOADED' });
      setCourse('shown');
    },
    onLoadError,
    askForPassword: () => change({ screenState: 'PASSWORD_REQUIRED', password: undefined }),
    submitPassword: (password: string) => change({ screenState: 'LOADING', password }),
    reload: () => void setupFiles(true),
  };
}

/** Without the text of a page, which is the doctor's. */
export const addressesOf = (sources: Sources) =>
  Object.fromEntries(Object.entries(sources).map(([type, { uri }]) => [type, { uri }]));
