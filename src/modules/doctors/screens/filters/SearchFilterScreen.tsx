import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { filterFieldsDefinitions } from '@/modules/directory/search/filterFields';
import { getItemName } from '@/modules/directory/search/searchParams';

import { ChosenPills, FeeSlider, FilterBox, TimePills } from './fields';
import { filterFields, useFilterChoice } from './useFilterChoice';

export function SearchFilterScreen() {
  const { choice, count, change, clear, pickItems, pickDate, apply } = useFilterChoice();
  const buttons = (
    <BottomButton
      primaryTitle={count ? `Apply Filters (${count})` : 'Apply Filters'}
      onPressPrimary={apply}
      secondaryTitle="Clear All"
      secondaryDisabled={!count}
      onPressSecondary={clear}
    />
  );

  return (
    <PlainScreen ready title="Add Filters" lastComponent={buttons}>
      <View style={styles.content}>
        {filterFields.map((key) => (
          <FilterBox key={key} {...filterFieldsDefinitions[key]} onPress={() => pickItems(key)}>
            <ChosenPills
              names={choice[key].map(getItemName)}
              onRemove={(name) => change({ [key]: choice[key].filter((item) => getItemName(item) !== name) })}
            />
          </FilterBox>
        ))}
        <FilterBox label="Availability" placeholder="YYYY-MM-DD" value={choice.date} onPress={pickDate} />
        <TimePills time={choice.time} onChange={(time) => change({ time })} />
        <FeeSlider fee={choice.fee} onChange={(fee) => change({ fee })} />
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ content: { gap: 20, padding: 20, paddingTop: 10, marginBottom: 50 } });
