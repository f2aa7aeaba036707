import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LiveRegion } from '@/components/text/LiveRegion';
import { VisuallyHidden } from '@/components/text/VisuallyHidden';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { SearchInputBar } from '../../components/SearchInputBar';
import { SearchSuggestion } from './SearchSuggestion';
import type { Suggestion } from './suggestions';
import { useSuggestions } from './useSuggestions';

function getKey({ category, name, doctor }: Suggestion, index: number): string {
  // Several doctors can have the same name, so the name can't identify a doctor.
  const id = doctor ? (doctor.usertag ?? index) : name;
  return `${category} ${id}`;
}

/** Suggests specialties, places and doctors while the patient types. */
export function SearchScreen({ route }: ScreenProps<'Flow__NativeBooking/DoctorSearch'>) {
  const { searchText, suggestions, isSearching, hasSearched, ...actions } = useSuggestions(route.params?.searchText);
  const suggestionCountText = `${suggestions.length} ${suggestions.length === 1 ? 'suggestion' : 'suggestions'}`;
  return (
    <PlainScreen ready disableScroll topBarType="default" tailType="bookmark">
      <SearchInputBar
        autoFocus
        value={searchText}
        onChangeText={actions.setSearchText}
        onSubmitEditing={actions.submitText}
        returnKeyType="search"
        placeholder="Search by name, clinic, specialty"
        containerStyle={styles.searchBar}
      />
      <LiveRegion>
        <VisuallyHidden>{hasSearched ? suggestionCountText : ''}</VisuallyHidden>
      </LiveRegion>
      {isSearching ? (
        <View style={styles.spinner}>
          <ActivityIndicator size={24} />
        </View>
      ) : (
        <FlatList
          data={suggestions}
          extraData={searchText}
          keyExtractor={getKey}
          renderItem={({ item: suggestion }) => (
            <SearchSuggestion
              {...suggestion}
              name={suggestion.category === 'default' ? searchText : suggestion.name}
              onPress={actions.selectSuggestion}
            />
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
  searchBar: { paddingHorizontal: 20, paddingTop: 2, paddingBottom: 10 },
  spinner: { alignItems: 'center', padding: 20 },
  list: { paddingBottom: 20 },
});
