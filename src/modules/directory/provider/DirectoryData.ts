import { useEffect, useMemo, useState } from 'react';

import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import type { ReferenceItem } from '../types';
import type { findSpecializations } from './lookups';
import type { createSearches, SearchOptions } from './searches';
import { type DirectoryState, InitialState } from './state';
import { type HeldState, useHeldState } from './useHeldState';

type Operations = {
  /** Searches by the store's filters unless others are given. It never rejects. */
  func__GetDoctors(options?: SearchOptions): Promise<void>;
  func__LoadMore(): void;
  /** Gives nothing after a failure. */
  func__GetDoctorSpecializations(usertag: string): Promise<ReferenceItem[] | undefined>;
};

export type DirectoryDataValue = DirectoryState & Operations;

const withoutProvider: DirectoryDataValue = {
  ...InitialState,
  func__GetDoctors: async () => {},
  func__LoadMore: EMPTY_VALUES.emptyFunction,
  func__GetDoctorSpecializations: async () => undefined,
};

/** The directory's code loads with the first search, not at the start of the app. */
function createOperations(held: HeldState<DirectoryState>) {
  let made: ReturnType<typeof createSearches> | undefined;
  const searches = () => {
    made ??= (require('./searches') as typeof import('./searches')).createSearches(held);
    return made;
  };
  const lookups = (): { findSpecializations: typeof findSpecializations } => require('./lookups');
  const operations: Operations = {
    func__GetDoctors: (options) => searches().search(options),
    func__LoadMore: () => void searches().loadMore(),
    func__GetDoctorSpecializations: (usertag) => lookups().findSpecializations(held, usertag),
  };
  return { operations, stop: () => made?.stop() };
}

function useDirectoryData(): DirectoryDataValue {
  const [state, held] = useHeldState(InitialState);
  const [{ operations, stop }] = useState(() => createOperations(held));
  useEffect(() => stop, [stop]);
  return useMemo(() => ({ ...state, ...operations }), [state, operations]);
}

/** What searches of the doctor directory have found. */
export const DirectoryData = createDataProvider('_directoryData', withoutProvider, useDirectoryData);
