import { type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Text } from '@/components/text/StyledText';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';

import { SheetContent } from '../components/SheetContent';
import { type SortMode, SortModes } from './constants';

type Props = { ref?: Ref<SheetRef>; initialMode: SortMode; onApply: (sortMode: SortMode) => void };

export function VaccineSortBottomSheet({ ref, initialMode, onApply }: Props) {
  const [selectedSortMode, setSelectedSortMode] = useState(initialMode);
  return (
    <BottomSheetModalWrapper ref={ref}>
      <SheetContent buttonTitle="Apply" onPress={() => onApply(selectedSortMode)}>
        <Text role="heading" xClass="Title3">
          {'Sort By '}
        </Text>
        <View role="radiogroup" aria-label="Sort By" style={styles.options}>
          {Object.values(SortModes).map(({ id, label }) => (
            <RadioSelection
              key={id}
              inverted
              label={label}
              selected={id === selectedSortMode}
              onPress={() => setSelectedSortMode(id)}
            />
          ))}
        </View>
      </SheetContent>
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({ options: { gap: 8 } });
