import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useTimer } from '@/core/hooks/useTimer';
import { screenTracker } from '@/core/logging/logging';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';

import { startFetchingAllPages } from '../fetchPagedFiles';
import { FilesData } from '../provider/FilesData';
import { filterFuncFiles } from './search';
import { type FilesView, type MyFilesParams, menus } from './views';

/** The screen waits this long before it fetches files and shows the search field, so that it opens smoothly. */
const openingDelayMs = 400;
const searchDebounceMs = 600;

const getView = (viewId?: string): FilesView => menus.find(({ id }) => id === viewId) ?? menus[0];

export function useMyFiles(routeParams: MyFilesParams, scrollToTop: () => void) {
  const { currentState: requestedViewId, token: recordToken, isBabyBook } = routeParams;
  const navigation = useNavigation();
  const filesData = FilesData.useValue();
  const { func__Refresh, func__DestroyInterval } = filesData;
  const [view, setView] = useState(getView(requestedViewId));
  const [searchText, setSearchText] = useState('');
  const [appliedSearchText, setAppliedSearchText] = useState('');
  const searchTimer = useTimer();
  const isOpened = useHasElapsed(openingDelayMs);
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!isOpened || !isFocused) return;
    const force = false;
    const periodic = true;
    func__Refresh(force, periodic, recordToken);
    return () => func__DestroyInterval();
  }, [isOpened, isFocused, recordToken, func__Refresh, func__DestroyInterval]);

  useEffect(() => screenTracker(view.screenID), [view]);

  function search(newText: string) {
    setSearchText(newText);
    searchTimer.start(searchDebounceMs, () => {
      setAppliedSearchText(newText);
      // The event doesn't contain the search text, because the text can be about a child's health.
      if (isBabyBook && newText) babyBookEventLogger('consult_search', { status: 'screen:Files;searchStr:' });
    });
    // If the patient clears the search field, show all files immediately.
    if (!newText) setAppliedSearchText('');
  }

  function changeView(newView: FilesView) {
    scrollToTop();
    if (newView === view) return;
    setView(newView);
    search('');
  }

  const showViewAndClearParam = useEffectEvent((viewId: string) => {
    changeView(getView(viewId));
    // Clear the param. Otherwise, a later request for the same view would not change the param, and would have no
    // effect.
    navigation.setParams({ currentState: undefined } as never);
  });
  useEffect(() => {
    if (!requestedViewId) return;
    // Wait one frame, so that a new screen appears before its param is cleared.
    const animationFrame = requestAnimationFrame(() => showViewAndClearParam(requestedViewId));
    return () => cancelAnimationFrame(animationFrame);
  }, [requestedViewId]);

  const viewFiles = filesData.data[view.group];
  const files = useMemo(
    () => viewFiles.filter(filterFuncFiles(appliedSearchText, recordToken)),
    [viewFiles, appliedSearchText, recordToken],
  );
  const refresh = () => {
    const force = true;
    const periodic = true;
    func__Refresh(force, periodic, recordToken);
  };

  // If the patient has no files at all, there are no older files either.
  const mayHaveOlderFiles = !filesData.isComplete && filesData.data.files.length > 0;
  const [hasReachedEnd, setHasReachedEnd] = useState(false);
  const needsOlderFiles = mayHaveOlderFiles && (hasReachedEnd || !!appliedSearchText || !files.length);
  const canFetchOlderFiles = isOpened && isFocused && filesData.ready && !filesData.refreshing;
  const fetchOlderFiles = useEffectEvent(() => {
    startFetchingAllPages();
    refresh();
  });
  useEffect(() => {
    if (needsOlderFiles && canFetchOlderFiles) fetchOlderFiles();
  }, [needsOlderFiles, canFetchOlderFiles]);

  return {
    view,
    changeView,
    searchText,
    search,
    isSearchable: isOpened && viewFiles.some(filterFuncFiles('', recordToken)),
    files,
    query: {
      isLoaded: isOpened && filesData.ready && !needsOlderFiles,
      hasFailed: filesData.ready && filesData.hasFailed,
      isStale: filesData.isStale,
      refreshing: isOpened && filesData.refreshing,
      refresh,
    },
    handleEndReached: () => setHasReachedEnd(true),
  };
}
