import { useNavigation } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';

import { useDebouncedValue } from '@/core/hooks/timers';
import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logDoctorSearch, logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { omitHiddenFilters } from '@/modules/directory/filters';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData, getReferenceDataMatch } from '@/modules/directory/service';

import {
  createSuggestions,
  formatSuggestedSearch,
  grabDefaultSuggestions,
  isShownInFilterButton,
  type Suggestion,
} from './suggestions';

const DEBOUNCE_DELAY = 500;

/** Fetches the lists of specialties, places and so on, unless the store already contains them. */
async function ensureReferenceDataLoaded() {
  if (!store.getState().Booking.allReferenceLastUpdate) await getReferenceData();
}

/** Suggests searches while the patient types, and opens the results of a suggestion or of the typed text. */
export function useSuggestions(initialText = '') {
  const navigation = useNavigation();
  const specializations = useAppSelector((state) => state.Booking['doctor-specializations']);
  const [searchText, setSearchText] = useState(initialText);
  const debouncedText = useDebouncedValue(searchText, DEBOUNCE_DELAY);
  const matchesQuery = useQuery(() => getReferenceDataMatch(debouncedText), [debouncedText], {
    enabled: debouncedText !== '',
  });
  const { value: matches, isLoaded, isBusy, isSettled } = matchesQuery;
  useOnBecomingTrue(isLoaded, () => logDoctorSearch({ name: debouncedText }));
  // The reference data (lists of specialties, places and so on) contains the default suggestions, and the ids that are
  // needed to search for a selected suggestion.
  useQuery(ensureReferenceDataLoaded, []);

  const suggestions = useMemo(
    () => (matches ? createSuggestions(matches) : grabDefaultSuggestions(specializations, debouncedText)),
    [matches, specializations, debouncedText],
  );

  const startSelection = useLatestRequest();
  const selectSuggestion = useCallback(
    async (suggestion: Suggestion) => {
      const isLatestSelection = startSelection();
      const { category, name, doctor } = suggestion;
      logEvent('Click')({ origin: 'SearchDoctor_SearchItem', name: category });
      const needsReferenceData = category !== 'default' && !doctor;
      // If this request fails, `formatSuggestedSearch` creates the filters from the name of the suggestion.
      if (needsReferenceData) await ensureReferenceDataLoaded().catch(() => {});
      if (!isLatestSelection() || !navigation.isFocused()) return;
      const searchBarText = isShownInFilterButton(suggestion) ? undefined : name;
      openSearchResults(formatSuggestedSearch(suggestion), { searchText: searchBarText });
    },
    [navigation, startSelection],
  );

  const submitText = () => {
    if (!searchText) return;
    const { filters, proposesSpecialty } = store.getState().Booking;
    const previousFilters = omitHiddenFilters(filters);
    // If the app has proposed the specialty, don't use it as a filter when the patient searches for a text.
    const keptFilters = proposesSpecialty ? { ...previousFilters, specializations: undefined } : previousFilters;
    openSearchResults({ ...keptFilters, name: searchText }, { searchText });
  };

  return {
    searchText,
    setSearchText,
    submitText,
    suggestions,
    selectSuggestion,
    isSearching: isBusy,
    hasSearched: isSettled,
  };
}
