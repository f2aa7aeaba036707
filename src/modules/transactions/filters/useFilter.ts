import { useFormField } from '@/modules/forms/fieldKit/contexts';

import { type Filters, isComplete, noFilters } from './vocabulary';

/** One filter of the tab on show. */
export function useFilter<Name extends keyof Filters>(name: Name) {
  const { field, setField } = useFormField<Filters[Name]>(name);
  return [field?.value ?? noFilters[name], (value: Filters[Name]) => setField({ value })] as const;
}

/** Whether the tab on show may leave something out. */
export function useIsFiltered(): boolean {
  const [date] = useFilter('date');
  const choices = [
    useFilter('doctors'),
    useFilter('billStatus'),
    useFilter('consultStatus'),
    useFilter('consultTypes'),
  ];
  return isComplete(date) || choices.some(([chosen]) => chosen.length > 0);
}

export const toggleCheckbox = <Item>(list: Item[], item: Item): Item[] =>
  list.includes(item) ? list.filter((each) => each !== item) : [...list, item];
