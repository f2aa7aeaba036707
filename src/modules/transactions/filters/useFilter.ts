import { useFormField } from '@/modules/forms/fieldKit/contexts';

import { emptyFilters, type Filters, isDateFilterComplete } from './filterOptions';

/** Returns the value of a filter in the current tab, and a function that changes it. */
export function useFilter<Name extends keyof Filters>(name: Name) {
  const { field, setField } = useFormField<Filters[Name]>(name);
  const setFilter = (value: Filters[Name]) => setField({ value });
  return [field?.value ?? emptyFilters[name], setFilter] as const;
}

/** Whether the patient has set any filter in the current tab. */
export function useHasFilters(): boolean {
  const [dateFilter] = useFilter('date');
  const [doctorIDs] = useFilter('doctors');
  const [billStatuses] = useFilter('billStatus');
  const [consultationStatuses] = useFilter('consultStatus');
  const [consultationTypes] = useFilter('consultTypes');
  const selectedOptions = [...doctorIDs, ...billStatuses, ...consultationStatuses, ...consultationTypes];
  return isDateFilterComplete(dateFilter) || selectedOptions.length > 0;
}

export const toggleCheckbox = <Option>(selectedOptions: Option[], option: Option): Option[] =>
  selectedOptions.includes(option)
    ? selectedOptions.filter((selectedOption) => selectedOption !== option)
    : [...selectedOptions, option];
