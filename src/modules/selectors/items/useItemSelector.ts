import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

import { useTimer } from '@/core/hooks/useTimer';
import { useModifier } from '@/core/modifiers/useModifier';
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { useRetry } from '@/core/reading/useRetry';

import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { screenTitles } from './constants';
import { Modifiers } from './modifiers';
import { fieldOf, searchRows } from './search';
import type { ItemSelectorParams, ListMembers, ListOffers, ListSettings, ListState } from './types';

type State = ListState<unknown>;

export type ItemList = ReturnType<typeof useItemSelector>;

const SETUP_DELAY = 450;
const SEARCH_PAUSE = 500;

/** Stands for the hits until a search has answered, which tells waiting from finding nothing. */
const unanswered: unknown[] = [];

/** The rows, the search and the choice of the list that the data type names. */
export function useItemSelector(params: ItemSelectorParams) {
  const { dataType } = params;
  const pause = useTimer();
  const { host, state, modifier } = useModifier<ItemSelectorParams, State, ListMembers<unknown>, ListOffers>({
    table: Modifiers,
    key: dataType,
    params,
    delay: SETUP_DELAY,
    initialState: { data: [], filteredData: unanswered, searchString: '', selectedValues: [] },
    getInitialState: (defaultData) => ({
      ...defaultData,
      ...settingsIn(params),
      data: defaultData.data ?? (Array.isArray(params.data) ? params.data : []),
      errorObject: dataType ? undefined : { message: 'Data type is not defined' },
    }),
    hostMethods: { returnWithData, onSearch },
  });

  function returnWithData(value: unknown[]): void {
    if (params.prevState?.key) returnSelectorResult(params, ScreenNames.ItemSelector, { dataType, value });
  }

  function onSearch(): void {
    const { data, searchString, searchTargets = [] } = host.state;
    const search = modifier.search ?? searchRows;
    if (modifier.onSearch) modifier.onSearch();
    else host.setState({ filteredData: search(data, searchString, ['title', 'subtitle', ...searchTargets]) });
  }

  function searchFieldUpdate(searchString: string) {
    const { filteredData } = host.state;
    host.setState({ searchString, filteredData: filteredData.length ? filteredData : unanswered });
    pause.start(SEARCH_PAUSE, host.onSearch);
  }

  const searchGivenText = useEffectEvent(() => {
    if (params.searchString) searchFieldUpdate(params.searchString);
  });
  // Once for each modifier that is set up.
  useEffect(searchGivenText, [modifier]);

  function itemSelect(rows: unknown[]) {
    const { returnSelectedTarget, selectedTargetID = 'id' } = params;
    const value = returnSelectedTarget ? rows.map((row) => fieldOf(row, selectedTargetID)) : rows;
    (modifier.customItemSelect ?? returnWithData)(value);
  }

  const { errorObject } = state;
  const hasError = Boolean(errorObject || modifier.errorCondition?.());
  const hasLasted = useDebouncedFailure(hasError);
  useRetry(!!errorObject && !!modifier.retry, () => modifier.retry?.(), errorObject?.failure);

  const keyOf = (row: unknown) => modifier.keyExtractor?.(row) ?? fieldOf(row, 'id') ?? row;

  // The rows keep one handler, so that only those whose mark changes are drawn again.
  const choose = useRef<(row: unknown) => void>(undefined);
  choose.current = (row) => {
    const { multiple, showConfirmButton, selectedValues } = host.state;
    if (!multiple) return showConfirmButton ? host.setState({ selectedValues: [row] }) : itemSelect([row]);
    const others = selectedValues.filter((chosen) => keyOf(chosen) !== keyOf(row));
    host.setState({ selectedValues: others.length < selectedValues.length ? others : [...others, row] });
  };
  const onSelectItem = useCallback((row: unknown) => choose.current?.(row), []);

  const chosenKeys = new Set(state.selectedValues.map(keyOf));
  const rows = state.searchString ? state.filteredData : state.data;
  return {
    dataType,
    state,
    modifier,
    title: params.title || state.title || screenTitles[dataType] || '',
    rows,
    foundNothing:
      Boolean(state.searchString?.trim()) && state.filteredData !== unanswered && !state.filteredData.length,
    hasError,
    /** Above rows that are there, a single lost answer moves nothing. */
    tellsError: rows.length ? hasLasted : hasError,
    isItemSelected: (row: unknown) => modifier.isSelected?.(row) || chosenKeys.has(keyOf(row)),
    keyOf,
    onSelectItem,
    searchFieldUpdate,
    confirmSelectedItem: () => itemSelect(host.state.selectedValues),
  };
}

const settingNames: (keyof ListSettings<unknown>)[] = [
  'multiple',
  'showConfirmButton',
  'showtNc',
  'searchable',
  'searchString',
  'searchTargets',
  'searchPlaceholder',
  'titleKey',
  'subtitleKey',
  'selectedValues',
];

const settingsIn = (params: ItemSelectorParams): Partial<State> =>
  Object.fromEntries(settingNames.flatMap((name) => (params[name] == null ? [] : [[name, params[name]]])));
