import ChevronDown from '@tabler/icons/outline/chevron-down.svg';
import { type ReactNode, type Ref, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import {
  BottomSheetModalWrapper,
  SheetFlatList,
  type SheetRef,
} from '@/components/widgets/sheets/BottomSheetModalWrapper';

import { useQuestionnaire } from '../../answers/useHealthForm';

type SheetProps = { headerTitle: string; options: string[]; onItemSelected: (option: string) => void };

/** A grey row that shows its children and offers the options in a sheet. */
export function FieldDropdown({
  label,
  children,
  onItemSelected,
  ...list
}: SheetProps & { label: string; children: ReactNode }) {
  const { disabled } = useQuestionnaire();
  const sheet = useRef<SheetRef>(null);
  const choose = (option: string) => {
    onItemSelected(option);
    sheet.current?.dismiss();
  };
  return (
    <>
      <Touchable aria-label={label} disabled={disabled} onPress={() => sheet.current?.present()} style={styles.field}>
        {children}
        <ChevronDown aria-hidden width={16} height={16} color={gray400} />
      </Touchable>
      <DropDownBottomSheet ref={sheet} {...list} onItemSelected={choose} />
    </>
  );
}

const rowHeight = 44;
const headerAndFoot = 86;

function DropDownBottomSheet({ ref, headerTitle, options, onItemSelected }: SheetProps & { ref: Ref<SheetRef> }) {
  const height = Math.min(options.length * rowHeight + headerAndFoot, 0.8 * useWindowDimensions().height);
  return (
    <BottomSheetModalWrapper
      ref={ref}
      label={headerTitle || 'Options'}
      snapPoints={[height]}
      enableDynamicSizing={false}
    >
      {!!headerTitle && (
        <Text role="heading" xClass="Title3" style={styles.header}>
          {headerTitle}
        </Text>
      )}
      <SheetFlatList
        data={options}
        keyExtractor={(option) => option}
        initialNumToRender={options.length}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <Touchable onPress={() => onItemSelected(item)} style={styles.row}>
            <Text xClass="Body1">{item}</Text>
          </Touchable>
        )}
      />
    </BottomSheetModalWrapper>
  );
}

const { gray10, gray400 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    minHeight: 40,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 10,
    backgroundColor: gray10,
  },
  header: { padding: 16 },
  list: { paddingBottom: 32 },
  row: { justifyContent: 'center', minHeight: rowHeight, paddingHorizontal: 16 },
});
