/*
 * Shows a pressable field that opens a bottom sheet with a list of text options. The caller
 * supplies the field's content as children and keeps the chosen value itself, because nothing is
 * stored here. Pressing the field presents the sheet through a ref; pressing a row hands its
 * option to the caller and then dismisses the sheet. The questionnaire's disabled state blocks the
 * field, which is the sheet's only trigger here.
 */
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
type Props = SheetProps & { label: string; children: ReactNode };

export function FieldDropdown({ label, children, onItemSelected, ...sheetProps }: Props) {
  const { disabled } = useQuestionnaire();
  const sheetRef = useRef<SheetRef>(null);
  const handleSelect = (option: string) => {
    onItemSelected(option);
    sheetRef.current?.dismiss();
  };
  return (
    <>
      <Touchable
        aria-label={label}
        disabled={disabled}
        onPress={() => sheetRef.current?.present()}
        style={styles.field}
      >
        {children}
        <ChevronDown aria-hidden width={16} height={16} color={gray400} />
      </Touchable>
      <DropDownBottomSheet ref={sheetRef} {...sheetProps} onItemSelected={handleSelect} />
    </>
  );
}

/**
 * Also the `minHeight` of a row in the styles, so the calculated sheet height follows the rows. A
 * label that wraps can make its row taller than this.
 */
const rowHeight = 44;
/**
 * Added even when `headerTitle` is empty and no heading is shown.
 */
const headerAndFooterHeight = 86;

/**
 * The options double as list keys, so they must be unique.
 */
function DropDownBottomSheet({ ref, headerTitle, options, onItemSelected }: SheetProps & { ref: Ref<SheetRef> }) {
  const { height: windowHeight } = useWindowDimensions();
  // Three options need 3 * 44 + 86 = 218. In a window 800 high the limit is 640, so 12 options
  // (614) still fit, while 13 (658) are cut to 640 and the list scrolls.
  const contentHeight = options.length * rowHeight + headerAndFooterHeight;
  const sheetHeight = Math.min(contentHeight, 0.8 * windowHeight);
  return (
    <BottomSheetModalWrapper
      ref={ref}
      label={headerTitle || 'Options'}
      snapPoints={[sheetHeight]}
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
        renderItem={({ item: option }) => (
          <Touchable onPress={() => onItemSelected(option)} style={styles.row}>
            <Text xClass="Body1">{option}</Text>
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
