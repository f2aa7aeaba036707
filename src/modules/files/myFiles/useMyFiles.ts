import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useTimer } from '@/core/hooks/useTimer';
import { screenTracker } from '@/core/logging/logging';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';

import { FilesData } from '../provider/FilesData';
import { readWhole } from '../readPages';
import { filterFuncFiles } from './search';
import { type FilesView, type MyFilesParams, menus } from './views';

/** In milliseconds. */
const pauses = { ready: 400, search: 600 };

const viewOf = (wanted?: string): FilesView => menus.find(({ id }) => id === wanted) ?? menus[0];

export function useMyFiles({ currentState, token, isBabyBook }: MyFilesParams, scrollToTop: () => void) {
  const navigation = useNavigation();
  const provider = FilesData.useValue();
  const { func__Refresh, func__DestroyInterval } = provider;
  const [view, setView] = useState(viewOf(currentState));
  const [typed, setTyped] = useState('');
  const [searched, setSearched] = useState('');
  const typing = useTimer();
  const ready = useHasElapsed(pauses.ready);
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!ready || !isFocused) return;
    func__Refresh(false, true, token);
    return () => func__DestroyInterval();
  }, [ready, isFocused, token, func__Refresh, func__DestroyInterval]);

  useEffect(() => screenTracker(view.screenID), [view]);

  function search(text: string) {
    setTyped(text);
    typing.start(pauses.search, () => {
      setSearched(text);
      // Without the words, which may tell of a child's health.
      if (isBabyBook && text) babyBookEventLogger('consult_search', { status: 'screen:Files;searchStr:' });
    });
    if (!text) setSearched('');
  }

  function changeType(next: FilesView) {
    scrollToTop();
    if (next === view) return;
    setView(next);
    search('');
  }

  const showAskedView = useEffectEvent((id: string) => {
    changeType(viewOf(id));
    navigation.setParams({ currentState: undefined } as never);
  });
  useEffect(() => {
    if (!currentState) return;
    // The screen opens with that view: its first picture needn't wait for a scroll and the navigator's redrawing.
    const frame = requestAnimationFrame(() => showAskedView(currentState));
    return () => cancelAnimationFrame(frame);
  }, [currentState]);

  const all = provider.data[view.group];
  const files = useMemo(() => all.filter(filterFuncFiles(searched, token)), [all, searched, token]);
  const refresh = () => func__Refresh(true, true, token);

  // Where there are no files at all, there are no older ones either.
  const lacksOlder = !provider.isWhole && provider.data.files.length > 0;
  const [isAtEnd, setAtEnd] = useState(false);
  const wantsOlder = lacksOlder && (isAtEnd || !!searched || !files.length);
  const isFree = ready && isFocused && provider.ready && !provider.refreshing;
  const readOn = useEffectEvent(() => {
    readWhole();
    refresh();
  });
  useEffect(() => {
    if (wantsOlder && isFree) readOn();
  }, [wantsOlder, isFree]);

  return {
    ...{ view, changeType, typed, search, files },
    isSearchable: ready && all.some(filterFuncFiles('', token)),
    isLoaded: ready && provider.ready && !(lacksOlder && wantsOlder),
    hasFailed: provider.ready && provider.hasFailed,
    isStale: provider.isStale,
    refreshing: ready && provider.refreshing,
    refresh,
    onEndReached: () => setAtEnd(true),
  };
}
