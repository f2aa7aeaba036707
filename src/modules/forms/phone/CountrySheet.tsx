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

import { CountryRow, rowHeight } from './CountryRow';
import { findCountries, getSortedCountriesData } from './countries';

export type CountrySheetProps = {
  /** The country chosen now. */
  countryCode: string;
  onSelectCountry: (countryCode: string, callingCode: string) => void;
  onClose: () => void;
};

/** All countries in a sheet over the lower part of the screen. */
export function CountrySheet({ countryCode, onSelectCountry, onClose }: CountrySheetProps) {
  const [countries] = useState(getSortedCountriesData);
  const [text, setText] = useState('');
  const search = useDebouncedValue(text, 600);
  const found = text && search ? findCountries(countries, search) : countries;

  const sheet = useRef<SheetRef>(null);
  const list = useRef<BottomSheetFlatListMethods>(null);
  useEffect(() => {
    sheet.current?.present();
    const index = countries.findIndex((country) => country.countryCode === countryCode);
    const timer = setTimeout(() => index >= 0 && list.current?.scrollToIndex({ index, animated: true }), 1000);
    return () => clearTimeout(timer);
  }, [countries, countryCode]);

  return (
    <BottomSheetModalWrapper
      label="Country"
      ref={sheet}
      snapPoints={['75%']}
      enableDynamicSizing={false}
      onDismiss={onClose}
    >
      <View style={styles.search}>
        <TextField
          aria-label="Enter country/region name"
          placeholder="Enter country/region name"
          lead={<SearchIcon width={20} height={20} />}
          value={text}
          onChangeText={setText}
          autoCorrect={false}
          TextInputComponent={SheetInput}
        />
      </View>
      <SheetFlatList
        ref={list}
        data={found}
        keyExtractor={(country) => country.countryCode}
        getItemLayout={(_, index) => ({ length: rowHeight, offset: rowHeight * index, index })}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<Text xClass={['Body1', 'gray400']}>No country found.</Text>}
        renderItem={({ item }) => (
          <CountryRow
            country={item}
            isChosen={item.countryCode === countryCode}
            onPress={() => {
              onSelectCountry(item.countryCode, item.callingCode);
              sheet.current?.dismiss();
            }}
          />
        )}
      />
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({ search: { padding: 20, paddingBottom: 10 }, list: { paddingHorizontal: 20 } });
