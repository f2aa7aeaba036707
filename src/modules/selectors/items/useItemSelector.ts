import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

import { useTimer } from '@/core/hooks/useTimer';
import { useModifier } from '@/core/modifiers/useModifier';
import { useHasFailedForLong } from '@/core/reading/useHasFailedForLong';
import { useRetry } from '@/core/reading/useRetry';

import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { screenTitles } from './constants';
import { Modifiers } from './modifiers';
import { getField, searchRows } from './search';
import type { ItemSelectorParams, ListMembers, ListScreenMethods, ListSettings, ListState } from './types';

type State = ListState<unknown>;

/** Each component of the item selector gets the whole result of `useItemSelector` as its props. */
export type ItemSelectorProps = ReturnType<typeof useItemSelector>;

const modifierDelayMs = 450;
const searchDebounceMs = 500;

/** Placeholder for `filteredData` until a search has finished, to tell a running search from an empty result. */
const pendingResults: unknown[] = [];

/**
 * Returns the rows of the item selector, and the functions to search and select them. The rows come from a modifier,
 * which adapts the item selector to one kind of list, such as cities.
 */
export function useItemSelector(params: ItemSelectorParams) {
  const { dataType } = params;
  const searchTimer = useTimer();
  const { screen, state, modifier } = useModifier<ItemSelectorParams, State, ListMembers<unknown>, ListScreenMethods>({
    table: Modifiers,
    key: dataType,
    params,
    delay: modifierDelayMs,
    initialState: { data: [], filteredData: pendingResults, searchString: '', selectedValues: [] },
    getInitialState: (defaultData) => ({
      ...defaultData,
      ...getListSettings(params),
      data: defaultData.data ?? (Array.isArray(params.data) ? params.data : []),
      errorObject: dataType ? undefined : { message: 'Data type is not defined' },
    }),
    screenMethods: { returnWithData, onSearch },
  });

  function returnWithData(value: unknown[]): void {
    // The result can only be returned if the params contain the `key` of the screen that opened the item selector.
    if (params.prevState?.key) returnSelectorResult(params, ScreenNames.ItemSelector, { dataType, value });
  }

  function onSearch(): void {
    if (modifier.onSearch) {
      modifier.onSearch();
      return;
    }
    const { data, searchString, searchTargets = [] } = screen.state;
    const search = modifier.search ?? searchRows;
    screen.setState({ filteredData: search(data, searchString, ['title', 'subtitle', ...searchTargets]) });
  }

  function updateSearchText(searchString: string) {
    const { filteredData } = screen.state;
    // Keep the previous results until the search has finished, but hide the message "No results".
    screen.setState({ searchString, filteredData: filteredData.length ? filteredData : pendingResults });
    searchTimer.start(searchDebounceMs, screen.onSearch);
  }

  const searchInitialText = useEffectEvent(() => {
    if (params.searchString) updateSearchText(params.searchString);
  });
  // A new modifier provides other rows, so search again.
  useEffect(searchInitialText, [modifier]);

  function submitRows(rows: unknown[]) {
    const { returnSelectedTarget, selectedTargetID = 'id' } = params;
    const values = returnSelectedTarget ? rows.map((row) => getField(row, selectedTargetID)) : rows;
    if (modifier.customItemSelect) modifier.customItemSelect(values);
    else returnWithData(values);
  }

  const { errorObject } = state;
  const hasError = Boolean(errorObject || modifier.errorCondition?.());
  const hasLastingError = useHasFailedForLong(hasError);
  const canRetry = !!errorObject && !!modifier.retry;
  useRetry(canRetry, () => modifier.retry?.(), errorObject?.failure);

  const getRowKey = (row: unknown) => modifier.keyExtractor?.(row) ?? getField(row, 'id') ?? row;

  function handleRowPress(row: unknown) {
    const { multiple, showConfirmButton, selectedValues } = screen.state;
    if (multiple) {
      const otherValues = selectedValues.filter((selectedRow) => getRowKey(selectedRow) !== getRowKey(row));
      const wasSelected = otherValues.length < selectedValues.length;
      screen.setState({ selectedValues: wasSelected ? otherValues : [...otherValues, row] });
    } else if (showConfirmButton) {
      screen.setState({ selectedValues: [row] });
    } else {
      submitRows([row]);
    }
  }
  const handleRowPressRef = useRef(handleRowPress);
  handleRowPressRef.current = handleRowPress;
  // A stable function, so that a press only renders the rows whose selection changes.
  const onRowPress = useCallback((row: unknown) => handleRowPressRef.current(row), []);

  const selectedKeys = new Set(state.selectedValues.map(getRowKey));
  const rows = state.searchString ? state.filteredData : state.data;
  const hasSearchText = Boolean(state.searchString?.trim());
  const hasSearchFinished = state.filteredData !== pendingResults;

  return {
    dataType,
    state,
    /** The rows, texts and actions for the current kind of list, such as cities. */
    listConfig: modifier,
    title: params.title || state.title || screenTitles[dataType] || '',
    rows,
    hasNoResults: hasSearchText && hasSearchFinished && !state.filteredData.length,
    hasError,
    /**
     * Whether to show the error message. The message moves the rows down. So if there are rows, wait until the error
     * has lasted for a while.
     */
    shouldShowError: rows.length ? hasLastingError : hasError,
    isRowSelected: (row: unknown) => modifier.isSelected?.(row) || selectedKeys.has(getRowKey(row)),
    getRowKey,
    onRowPress,
    updateSearchText,
    confirmSelection: () => submitRows(screen.state.selectedValues),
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

/**
 * Returns the settings from the route params. Leaves out `undefined` and `null`, because these values would replace the
 * default settings for this kind of list.
 */
function getListSettings(params: ItemSelectorParams): Partial<State> {
  const givenNames = settingNames.filter((name) => params[name] != null);
  return Object.fromEntries(givenNames.map((name) => [name, params[name]]));
}
