import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useNewest } from '@/core/hooks/useNewest';
import { useTimer } from '@/core/hooks/useTimer';
import { logDoctorSearch, logEvent } from '@/core/logging/logging';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { visibleFilters } from '@/modules/directory/filters';
import { openResults } from '@/modules/directory/search/openResults';
import { getReferenceData, getReferenceDataMatch } from '@/modules/directory/service';
import type { SuggestionCategory } from '@/modules/directory/types';

import {
  formatSuggestedSearch,
  grabDefaultSuggestions,
  hasPill,
  matchToSuggestions,
  type Suggestion,
} from './suggestions';

const TYPING_PAUSE = 500;

async function loadLists() {
  if (!store.getState().Booking.allReferenceLastUpdate) await getReferenceData().catch(() => {});
}

export function useSuggestions(firstText = '') {
  const navigation = useNavigation();
  const specializations = useAppSelector((state) => state.Booking['doctor-specializations']);
  const [searchText, setSearchText] = useState(firstText);
  const [isSearching, setSearching] = useState(false);
  const [found, setFound] = useState<{ text: string; matches?: SuggestionCategory[] }>();
  const timer = useTimer();
  const ask = useNewest();

  const suggest = async (text: string, isNewest: () => boolean) => {
    const matches = text ? await getReferenceDataMatch(text).catch(() => undefined) : undefined;
    if (!isNewest()) return;
    setFound({ text, matches });
    setSearching(false);
    if (matches) logDoctorSearch({ name: text });
  };

  const start = useEffectEvent(() => Promise.all([loadLists(), suggest(firstText, ask())]));
  useEffect(() => void start(), []);

  const type = (text: string) => {
    const isNewest = ask();
    setSearchText(text);
    timer.start(TYPING_PAUSE, () => {
      if (text) setSearching(true);
      void suggest(text, isNewest);
    });
  };

  const rows = useMemo(() => {
    if (!found) return [];
    return found.matches ? matchToSuggestions(found.matches) : grabDefaultSuggestions(specializations, found.text);
  }, [found, specializations]);

  const choose = useNewest();
  const pick = useCallback(
    async (picked: Suggestion) => {
      const isNewest = choose();
      logEvent('Click')({ origin: 'SearchDoctor_SearchItem', name: picked.category });
      if (picked.category !== 'default' && !picked.doctor) await loadLists();
      if (!isNewest() || !navigation.isFocused()) return;
      openResults(formatSuggestedSearch(picked), { searchText: hasPill(picked) ? undefined : picked.name });
    },
    [navigation, choose],
  );

  const submit = () => {
    if (!searchText) return;
    const { filters, proposesSpecialty } = store.getState().Booking;
    const kept = { ...visibleFilters(filters), ...(proposesSpecialty && { specializations: undefined }) };
    openResults({ ...kept, name: searchText }, { searchText });
  };

  return { searchText, type, submit, rows, pick, isSearching };
}
