import { useFormField } from '@/modules/forms/fieldKit/contexts';

import { type Filters, noFilters } from './vocabulary';

/** One filter of the tab on show. */
export function useFilter<Name extends keyof Filters>(name: Name) {
  const { field, setField } = useFormField<Filters[Name]>(name);
  return [field?.value ?? noFilters[name], (value: Filters[Name]) => setField({ value })] as const;
}

export const toggleCheckbox = <Item>(list: Item[], item: Item): Item[] =>
  list.includes(item) ? list.filter((each) => each !== item) : [...list, item];
