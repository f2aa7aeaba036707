import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LiveRegion } from '@/components/text/LiveRegion';
import { VisuallyHidden } from '@/components/text/VisuallyHidden';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { SearchInputBar } from '../../components/SearchInputBar';
import { SearchSuggestion } from './SearchSuggestion';
import { useSuggestions } from './useSuggestions';

/** Suggests specialties, places and doctors while the patient types. */
export function SearchScreen({ route }: ScreenProps<'Flow__NativeBooking/DoctorSearch'>) {
  const { searchText, type, submit, rows, pick, isSearching, hasSearched } = useSuggestions(route.params?.searchText);
  return (
    <PlainScreen ready disableScroll topBarType="default" tailType="bookmark">
      <SearchInputBar
        autoFocus
        value={searchText}
        onChangeText={type}
        onSubmitEditing={submit}
        returnKeyType="search"
        placeholder="Search by name, clinic, specialty"
        containerStyle={styles.search}
      />
      <LiveRegion>
        <VisuallyHidden>
          {hasSearched ? `${rows.length} ${rows.length === 1 ? 'suggestion' : 'suggestions'}` : ''}
        </VisuallyHidden>
      </LiveRegion>
      {isSearching ? (
        <View style={styles.waiting}>
          <ActivityIndicator size={24} />
        </View>
      ) : (
        <FlatList
          data={rows}
          extraData={searchText}
          keyExtractor={({ category, name, doctor }, index) =>
            `${category} ${doctor ? (doctor.usertag ?? index) : name}`
          }
          renderItem={({ item }) => (
            <SearchSuggestion {...item} name={item.category === 'default' ? searchText : item.name} onPress={pick} />
          )}
          initialNumToRender={14}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
        />
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: 20, paddingTop: 2, paddingBottom: 10 },
  waiting: { alignItems: 'center', padding: 20 },
  list: { paddingBottom: 20 },
});
