import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { store } from '@/core/store/store';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { DoctorFilterType, ItemSelectorSettingsFactory, RowProps } from '@/modules/selectors/items/types';
import { createSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';

import { URLParamsToRefDataIndex } from '../filters';
import { ScreenNames } from '../routeNames';
import { filterFieldsDefinitions } from '../search/filterFields';
import { getReferenceData } from '../service';
import { Booking } from '../slice';
import type { ItemFilterKey, ReferenceItem } from '../types';

/** On the results screen, each filter in this list has a button ("pill") that opens the item selector directly. */
const pillFilters: ItemFilterKey[] = ['specializations', 'hmos'];

const getItemKey = ({ uri, name }: ReferenceItem) => uri ?? name;

/** Returns the complete item for a filter value, which can be just the item's name. */
function findCompleteItem(filterValue: ReferenceItem | string, referenceItems: ReferenceItem[]): ReferenceItem {
  const item: ReferenceItem = typeof filterValue === 'string' ? { name: filterValue } : filterValue;
  if (item.uri) return item;
  return referenceItems.find(({ name }) => name === item.name) ?? item;
}

/** Lets the patient select the values of one search filter in the item selector (a screen with a list). */
export const DoctorSearchFilters: ItemSelectorSettingsFactory<DoctorFilterType, ReferenceItem> = (screen) => {
  const { dataType } = screen.params;
  const filterKey = dataType.replace('doctorSearch_', '') as ItemFilterKey;

  /** Returns all items that the patient can choose, with the selected items first. */
  function createInitialList() {
    const referenceListId = URLParamsToRefDataIndex[filterKey];
    const { filters, [referenceListId]: referenceItems } = screen.storeState.Booking;
    const filterValues = (screen.params.selectedValues ?? filters[filterKey] ?? []) as (ReferenceItem | string)[];
    const selectedValues = filterValues.map((filterValue) => findCompleteItem(filterValue, referenceItems));
    const selectedKeys = new Set(selectedValues.map(getItemKey));
    const isSelected = (item: ReferenceItem) => selectedKeys.has(getItemKey(item));
    const selectedItems = referenceItems.filter(isSelected);
    const otherItems = referenceItems.filter((item) => !isSelected(item));
    return { data: [...selectedItems, ...otherItems], selectedValues };
  }

  let initialList = createInitialList();
  const fetchItems = () =>
    fetchRows(screen, async () => {
      await getReferenceData();
      initialList = createInitialList();
      screen.setState(initialList);
      // Apply a search text that is already typed.
      screen.onSearch();
    });

  return {
    defaultData: {
      title: filterFieldsDefinitions[filterKey].placeholder,
      multiple: true,
      searchable: true,
      searchTargets: ['name'],
      ready: initialList.data.length > 0,
      ...initialList,
    },
    renderItem: DoctorSearchFilterItem,
    keyExtractor: getItemKey,
    retry: fetchItems,
    didMount() {
      if (!screen.state.ready) {
        void fetchItems();
        return;
      }
      // Replace the selected items from the route params, which can be incomplete, with the complete items.
      screen.setState(initialList);
    },
    bottomButtonProps() {
      const { selectedValues } = screen.state;
      const selectedCount = selectedValues.length;
      const isUnchanged = selectedValues === initialList.selectedValues;
      return {
        onlyPrimary: false,
        primaryTitle: selectedCount ? `Select (${selectedCount})` : 'Apply',
        // An empty selection is only useful if it removes a previous selection.
        primaryDisabled: !selectedCount && isUnchanged,
        secondaryTitle: 'Clear ALl',
        secondaryDisabled: !selectedCount,
        onPressSecondary: () => screen.setState({ selectedValues: [] }),
      };
    },
    customItemSelect(selectedItems) {
      const { redirectToSearchFilter, __sourceRequest } = screen.params;
      if (redirectToSearchFilter) {
        const result = createSelectorResult(screen.params, Selectors.ItemSelector, { dataType, value: selectedItems });
        screen.replace(ScreenNames.SearchFilter, { [ScreenNames.SearchFilter]: result });
        return;
      }
      // The filter buttons ("pills") don't receive the selected items, so save the items in the search filters here.
      const wasOpenedByPill = !__sourceRequest && screen.state.multiple && pillFilters.includes(filterKey);
      if (wasOpenedByPill) {
        const filters = { ...screen.storeState.Booking.filters, [filterKey]: selectedItems };
        store.dispatch(Booking.updateFilters({ filters }));
        screen.close();
        return;
      }
      screen.returnWithData(selectedItems);
    },
  };
};

const DoctorSearchFilterItem = memo(function DoctorSearchFilterItem(props: RowProps<ReferenceItem>) {
  const { item, selected, onPress } = props;
  return (
    <SystemCheckbox
      checkboxLabel={item.name}
      value={selected}
      onPress={() => onPress(item)}
      containerStyle={styles.row}
    />
  );
});

const styles = StyleSheet.create({ row: { minHeight: 44 } });
