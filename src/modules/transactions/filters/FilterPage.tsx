import FilterIcon from '@tabler/icons/outline/adjustments-horizontal.svg';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { SheetFlatList } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { BackButton } from '@/core/screen/BackButton';

type Props = {
  title: string;
  onBack?: () => void;
  onClear?: () => void;
  /** Each row needs a `key`. */
  rows: ReactElement[];
};

export const FilterPage = ({ title, onBack, onClear, rows }: Props) => (
  <>
    <View style={styles.header}>
      {onBack ? (
        <BackButton onPress={onBack} />
      ) : (
        <FilterIcon aria-hidden width={20} height={20} color={Theme.Colors.brand.gray400} />
      )}
      <Text role="heading" xClass={['Title3', 'gray400']}>
        {title}
      </Text>
    </View>
    <SheetFlatList
      data={rows}
      keyExtractor={(row: ReactElement) => String(row.key)}
      renderItem={({ item }: { item: ReactElement }) => item}
      contentContainerStyle={styles.rows}
    />
    {onClear && (
      <View style={styles.clearButton}>
        <Button xClass="btn003Secondary" title="Clear All" onPress={onClear} />
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 60, paddingHorizontal: 20 },
  rows: { gap: 16, paddingHorizontal: 20, paddingBottom: 80 },
  clearButton: { position: 'absolute', bottom: 20, alignSelf: 'center' },
});
