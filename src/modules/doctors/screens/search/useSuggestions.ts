import { useNavigation } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';

import { useDebouncedValue } from '@/core/hooks/timers';
import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logDoctorSearch, logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { visibleFilters } from '@/modules/directory/filters';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData, getReferenceDataMatch } from '@/modules/directory/service';

import {
  formatSuggestedSearch,
  grabDefaultSuggestions,
  hasPill,
  matchToSuggestions,
  type Suggestion,
} from './suggestions';

const TYPING_PAUSE = 500;

async function loadLists() {
  if (!store.getState().Booking.allReferenceLastUpdate) await getReferenceData();
}

export function useSuggestions(firstText = '') {
  const navigation = useNavigation();
  const specializations = useAppSelector((state) => state.Booking['doctor-specializations']);
  const [searchText, type] = useState(firstText);
  const text = useDebouncedValue(searchText, TYPING_PAUSE);
  const find = () => getReferenceDataMatch(text);
  const { value: matches, isLoaded, isBusy, isSettled } = useRead(find, [text], { enabled: text !== '' });
  useOnBecomingTrue(isLoaded, () => logDoctorSearch({ name: text }));
  useRead(loadLists, []);

  const rows = useMemo(
    () => (matches ? matchToSuggestions(matches) : grabDefaultSuggestions(specializations, text)),
    [matches, specializations, text],
  );

  const choose = useLatestRequest();
  const pick = useCallback(
    async (picked: Suggestion) => {
      const isNewest = choose();
      logEvent('Click')({ origin: 'SearchDoctor_SearchItem', name: picked.category });
      if (picked.category !== 'default' && !picked.doctor) await loadLists().catch(() => {});
      if (!isNewest() || !navigation.isFocused()) return;
      openSearchResults(formatSuggestedSearch(picked), { searchText: hasPill(picked) ? undefined : picked.name });
    },
    [navigation, choose],
  );

  const submit = () => {
    if (!searchText) return;
    const { filters, proposesSpecialty } = store.getState().Booking;
    const kept = { ...visibleFilters(filters), ...(proposesSpecialty && { specializations: undefined }) };
    openSearchResults({ ...kept, name: searchText }, { searchText });
  };

  return { searchText, type, submit, rows, pick, isSearching: isBusy, hasSearched: isSettled };
}
