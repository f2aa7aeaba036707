import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { filterFieldsDefinitions } from '@/modules/directory/search/filterFields';
import { getItemName } from '@/modules/directory/search/searchParams';
import type { ItemFilterKey } from '@/modules/directory/types';

import { FeeSlider, FilterBox, SelectedItemButtons, TimeButtons } from './fields';
import { filterFields, useDraftFilters } from './useDraftFilters';

export function SearchFilterScreen() {
  const { draftFilters, selectedCount, updateFilters, openItemSelector, ...actions } = useDraftFilters();
  const removeItem = (filterKey: ItemFilterKey, itemName: string) => {
    const remainingItems = draftFilters[filterKey].filter((item) => getItemName(item) !== itemName);
    updateFilters({ [filterKey]: remainingItems });
  };
  const buttons = (
    <BottomButton
      primaryTitle={selectedCount ? `Apply Filters (${selectedCount})` : 'Apply Filters'}
      onPressPrimary={actions.applyFilters}
      secondaryTitle="Clear All"
      secondaryDisabled={!selectedCount}
      onPressSecondary={actions.clearFilters}
    />
  );

  return (
    <PlainScreen ready title="Add Filters" lastComponent={buttons}>
      <View style={styles.content}>
        {filterFields.map((filterKey) => (
          <FilterBox
            key={filterKey}
            {...filterFieldsDefinitions[filterKey]}
            onPress={() => openItemSelector(filterKey)}
          >
            <SelectedItemButtons
              names={draftFilters[filterKey].map(getItemName)}
              onRemove={(itemName) => removeItem(filterKey, itemName)}
            />
          </FilterBox>
        ))}
        <FilterBox
          label="Availability"
          placeholder="YYYY-MM-DD"
          value={draftFilters.date}
          onPress={actions.openDatePicker}
        />
        <TimeButtons selectedPeriods={draftFilters.time} onChange={(time) => updateFilters({ time })} />
        <FeeSlider fee={draftFilters.fee} onChange={(fee) => updateFilters({ fee })} />
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ content: { gap: 20, padding: 20, paddingTop: 10, marginBottom: 50 } });
