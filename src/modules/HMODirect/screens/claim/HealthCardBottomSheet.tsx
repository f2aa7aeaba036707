import { type RefObject, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Text } from '@/components/text/StyledText';
import {
  BottomSheetModalWrapper,
  SheetFlatList,
  type SheetRef,
} from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { fallback, flag, type Infer, id, objectOf, optional, text } from '@/core/schemas/schema';

export const insurer = objectOf({ id, label: fallback(text, ''), disabled: optional(flag) });
export type Insurer = Infer<typeof insurer>;

type Props = {
  ref: RefObject<SheetRef | null>;
  insurers: Insurer[];
  selectedHMO?: Insurer;
  onHMOSelected: (chosen?: Insurer) => void;
};

/** A choice counts only with "CONTINUE". */
export function HealthCardBottomSheet({ ref, insurers, selectedHMO, onHMOSelected }: Props) {
  const [pending, setPending] = useState(selectedHMO);
  useEffect(() => setPending(selectedHMO), [selectedHMO]);
  const confirm = () => {
    onHMOSelected(pending);
    ref.current?.dismiss();
  };
  return (
    <BottomSheetModalWrapper ref={ref}>
      <SheetFlatList
        role="radiogroup"
        aria-label="Health Card Provider"
        data={insurers}
        extraData={pending}
        keyExtractor={(item: Insurer) => item.id}
        renderItem={({ item }: { item: Insurer }) => (
          <RadioSelection
            label={item.label}
            selected={item.id === pending?.id}
            disabled={item.disabled}
            onPress={() => setPending(item)}
            containerStyle={[styles.row, item.disabled && styles.disabled]}
          />
        )}
        stickyHeaderIndices={[0]}
        ListHeaderComponent={
          <Text role="heading" xClass="Title1" style={styles.header}>
            Select Health Card Provider
          </Text>
        }
        ListFooterComponent={<Button xClass="btn004Blue" title="CONTINUE" onPress={confirm} style={styles.button} />}
        contentContainerStyle={styles.list}
      />
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({
  list: { gap: 8, paddingHorizontal: 20, paddingBottom: 16 },
  header: { paddingVertical: 10, backgroundColor: 'white' },
  row: { height: 32, flexDirection: 'row', alignItems: 'center' },
  disabled: { opacity: 0.5 },
  button: { width: '100%', marginTop: 8 },
});
