/*
 * Shows a sheet with a searchable list of countries and reports the selected one. The sheet opens
 * itself after mounting and later scrolls to the current country. Typed text passes through a
 * delay before it filters the list. A selection is reported first, and then the sheet is
 * dismissed. `onClose` is called through the sheet's `onDismiss`, so the parent should keep the
 * component mounted until then.
 */
import type { BottomSheetFlatListMethods } from '@gorhom/bottom-sheet';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SearchIcon } from '@/components/icons/SearchIcon';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import {
  BottomSheetModalWrapper,
  SheetFlatList,
  type SheetRef,
} from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { useDebouncedValue } from '@/core/hooks/timers';
import { SheetInput } from '@/platform/views/SheetInput';

import { COUNTRY_ROW_HEIGHT, CountryRow } from './CountryRow';
import { type Country, findCountries, getSortedCountriesData } from './countries';

export type CountrySheetProps = {
  /** The two-letter code of the selected country, such as "PH". */
  countryCode: string;
  /**
   * Receives both codes, so the caller doesn't have to look up the calling code.
   */
  onSelectCountry: (countryCode: string, callingCode: string) => void;
  onClose: () => void;
};

/**
 * Filtering waits for this pause in typing instead of running after each key press.
 */
const SEARCH_DELAY_MS = 600;
/** Gives the sheet time to open before the list scrolls to the selected country. */
const SCROLL_DELAY_MS = 1000;

export function CountrySheet({ countryCode, onSelectCountry, onClose }: CountrySheetProps) {
  // The function is passed without calling it, so React runs it only for the first render. The
  // array then stays the same, which also keeps the effect below from running again.
  const [countries] = useState(getSortedCountriesData);
  const [searchText, setSearchText] = useState('');
  const debouncedSearchText = useDebouncedValue(searchText, SEARCH_DELAY_MS);
  // Both texts must be filled. After the first letters, the delayed text is still empty, so all
  // countries stay visible. When the patient empties the field, the full list returns at once,
  // although the delayed text still holds the old search.
  const isSearching = searchText && debouncedSearchText;
  const shownCountries = isSearching ? findCountries(countries, debouncedSearchText) : countries;

  const sheetRef = useRef<SheetRef>(null);
  const listRef = useRef<BottomSheetFlatListMethods>(null);
  useEffect(() => {
    sheetRef.current?.present();
    // The index refers to the full list, which is what the sheet shows when it opens.
    const selectedIndex = countries.findIndex((country) => country.countryCode === countryCode);
    const timer = setTimeout(() => {
      // An unknown country code gives -1, and the list then stays at the top. Otherwise
      // `getItemLayout` supplies the position, even of a row that isn't rendered yet: index 10
      // starts at 10 × 58 = 580.
      if (selectedIndex >= 0) listRef.current?.scrollToIndex({ index: selectedIndex, animated: true });
    }, SCROLL_DELAY_MS);
    // Cancels the pending scroll if the sheet is unmounted or the selected country changes before
    // the delay ends.
    return () => clearTimeout(timer);
  }, [countries, countryCode]);

  // Doesn't call `onClose` itself. Unmounting the sheet here would cut off its closing animation.
  const selectCountry = (country: Country) => {
    onSelectCountry(country.countryCode, country.callingCode);
    sheetRef.current?.dismiss();
  };
  // `keyboardShouldPersistTaps` lets the first tap on a row select it while the keyboard is open.
  // Otherwise, that tap would only close the keyboard.
  return (
    <BottomSheetModalWrapper
      label="Country"
      ref={sheetRef}
      snapPoints={['75%']}
      enableDynamicSizing={false}
      onDismiss={onClose}
    >
      <View style={styles.search}>
        <TextField
          aria-label="Enter country/region name"
          placeholder="Enter country/region name"
          lead={<SearchIcon width={20} height={20} />}
          value={searchText}
          onChangeText={setSearchText}
          autoCorrect={false}
          TextInputComponent={SheetInput}
        />
      </View>
      <SheetFlatList
        ref={listRef}
        data={shownCountries}
        keyExtractor={(country) => country.countryCode}
        getItemLayout={(_countries, index) => ({
          length: COUNTRY_ROW_HEIGHT,
          offset: COUNTRY_ROW_HEIGHT * index,
          index,
        })}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<Text xClass={['Body1', 'gray400']}>No country found.</Text>}
        renderItem={({ item: country }) => (
          <CountryRow
            country={country}
            isSelected={country.countryCode === countryCode}
            onPress={() => selectCountry(country)}
          />
        )}
      />
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({ search: { padding: 20, paddingBottom: 10 }, list: { paddingHorizontal: 20 } });
