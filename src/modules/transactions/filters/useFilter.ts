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
  const [date] = useFilter('date');
  const [doctors] = useFilter('doctors');
  const [billStatus] = useFilter('billStatus');
  const [consultStatus] = useFilter('consultStatus');
  const [consultTypes] = useFilter('consultTypes');
  const selectedOptions = [...doctors, ...billStatus, ...consultStatus, ...consultTypes];
  return isDateFilterComplete(date) || selectedOptions.length > 0;
}

/** Selects the option, or deselects it if it is already selected. Returns the new list of selected options. */
export const toggleCheckbox = <Option>(selectedOptions: Option[], option: Option): Option[] =>
  selectedOptions.includes(option)
    ? selectedOptions.filter((selectedOption) => selectedOption !== option)
    : [...selectedOptions, option];
