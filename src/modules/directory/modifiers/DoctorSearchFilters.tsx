import { memo } from 'react';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { store } from '@/core/store/store';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { DoctorFilterType, ItemModifier, RowProps } from '@/modules/selectors/items/types';
import { createSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';

import { ScreenNames } from '../routeNames';
import { filterFieldsDefinitions } from '../search/filterFields';
import { getReferenceData } from '../service';
import { Booking } from '../slice';
import type { ItemFilterKey, ReferenceItem } from '../types';

const lists = {
  locations: 'doctor-locations',
  specializations: 'doctor-specializations',
  hmos: 'doctor-hmos',
  hospitals: 'doctor-hospitals',
  serviceIds: 'doctor-services',
} as const;

const keyOf = ({ uri, name }: ReferenceItem) => uri ?? name;

/** The values of one filter of the doctor search. */
export const DoctorSearchFilters: ItemModifier<DoctorFilterType, ReferenceItem> = (host) => {
  const { dataType } = host.params;
  const accessKey = dataType.replace('doctorSearch_', '') as ItemFilterKey;

  /** What is chosen already comes first. */
  function rowsAndChoice() {
    const { filters, [lists[accessKey]]: rows } = host.store.Booking;
    const given = (host.params.selectedValues ?? filters[accessKey] ?? []) as (ReferenceItem | string)[];
    // A filter that came from a link or a tile may hold no more than the name.
    const selectedValues = given.map((value) => {
      const item = typeof value === 'string' ? { name: value } : value;
      return ('uri' in item && item.uri ? item : rows.find(({ name }) => name === item.name)) ?? item;
    }) as ReferenceItem[];
    const chosen = new Set(selectedValues.map(keyOf));
    const data = [...rows.filter((row) => chosen.has(keyOf(row))), ...rows.filter((row) => !chosen.has(keyOf(row)))];
    return { data, selectedValues };
  }

  let opened = rowsAndChoice();
  const fetch = () =>
    fetchRows(host, async () => {
      await getReferenceData();
      opened = rowsAndChoice();
      host.setState(opened);
      host.onSearch();
    });

  return {
    defaultData: {
      title: filterFieldsDefinitions[accessKey].placeholder,
      multiple: true,
      searchable: true,
      searchTargets: ['name'],
      ready: opened.data.length > 0,
      ...opened,
    },
    renderItem: DoctorSearchFilterItem,
    keyExtractor: keyOf,
    retry: fetch,
    didMount() {
      // The caller's own choice was laid over the one that was matched with the rows.
      if (host.state.ready) host.setState(opened);
      else void fetch();
    },
    bottomButtonProps() {
      const { selectedValues } = host.state;
      const count = selectedValues.length;
      return {
        onlyPrimary: false,
        primaryTitle: count ? `Select (${count})` : 'Apply',
        primaryDisabled: !count && selectedValues === opened.selectedValues,
        secondaryTitle: 'Clear ALl',
        secondaryDisabled: !count,
        onPressSecondary: () => host.setState({ selectedValues: [] }),
      };
    },
    customItemSelect(value) {
      const { redirectToSearchFilter, __sourceRequest } = host.params;
      const isPill = !__sourceRequest && host.state.multiple && ['specializations', 'hmos'].includes(accessKey);
      if (redirectToSearchFilter) {
        const answer = createSelectorResult(host.params, Selectors.ItemSelector, { dataType, value });
        host.replace(ScreenNames.SearchFilter, { [ScreenNames.SearchFilter]: answer });
      } else if (isPill) {
        store.dispatch(Booking.updateFilters({ filters: { ...host.store.Booking.filters, [accessKey]: value } }));
        host.close();
      } else host.returnWithData(value);
    },
  };
};

const row = { minHeight: 44 };

const DoctorSearchFilterItem = memo(function DoctorSearchFilterItem(props: RowProps<ReferenceItem>) {
  const { item, selected, onPress } = props;
  return (
    <SystemCheckbox checkboxLabel={item.name} value={selected} onPress={() => onPress(item)} containerStyle={row} />
  );
});
