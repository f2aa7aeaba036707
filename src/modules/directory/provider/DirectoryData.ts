import { useEffect, useMemo, useState } from 'react';

import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import type { ReferenceItem } from '../types';
import type { SearchActions, SearchOptions } from './searchActions';
import { type DirectoryState, InitialState } from './state';
import { type LatestState, useLatestState } from './useLatestState';

type DirectoryFunctions = {
  /** Searches for doctors with the filters from the options or the store. Never rejects. */
  func__GetDoctors(options?: SearchOptions): Promise<void>;
  func__LoadMore(): void;
  /** Resolves to `undefined` if the request fails. */
  func__GetDoctorSpecializations(usertag: string): Promise<ReferenceItem[] | undefined>;
};

export type DirectoryDataValue = DirectoryState & DirectoryFunctions;

const defaultValue: DirectoryDataValue = {
  ...InitialState,
  func__GetDoctors: async () => {},
  func__LoadMore: EMPTY_VALUES.emptyFunction,
  func__GetDoctorSpecializations: async () => undefined,
};

// These modules are only loaded when a function needs them, so that the app starts faster.
function lazyLoadSearchActions() {
  const { createSearchActions }: typeof import('./searchActions') = require('./searchActions');
  return { createSearchActions };
}
function lazyLoadDoctorLookups() {
  const { findSpecializations }: typeof import('./doctorLookups') = require('./doctorLookups');
  return { findSpecializations };
}

function createDirectoryFunctions(latestState: LatestState<DirectoryState>) {
  // The search actions contain the state of the searches, so create them only once.
  let searchActions: SearchActions | undefined;
  const getSearchActions = () => {
    searchActions ??= lazyLoadSearchActions().createSearchActions(latestState);
    return searchActions;
  };
  const functions: DirectoryFunctions = {
    func__GetDoctors: (options) => getSearchActions().search(options),
    func__LoadMore: () => void getSearchActions().loadMore(),
    func__GetDoctorSpecializations: (usertag) => lazyLoadDoctorLookups().findSpecializations(latestState, usertag),
  };
  const stopSearches = () => searchActions?.stop();
  return { functions, stopSearches };
}

function useDirectoryData(): DirectoryDataValue {
  const [state, latestState] = useLatestState(InitialState);
  const [{ functions, stopSearches }] = useState(() => createDirectoryFunctions(latestState));
  useEffect(() => stopSearches, [stopSearches]);
  return useMemo(() => ({ ...state, ...functions }), [state, functions]);
}

/** Provides the results of the doctor search, and the functions to search. */
export const DirectoryData = createDataProvider('_directoryData', defaultValue, useDirectoryData);
