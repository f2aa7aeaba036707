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

export const insurerSchema = objectOf({ id, label: fallback(text, ''), disabled: optional(flag) });
export type Insurer = Infer<typeof insurerSchema>;

type Props = {
  ref: RefObject<SheetRef | null>;
  insurers: Insurer[];
  selectedHMO?: Insurer;
  onHMOSelected: (insurer?: Insurer) => void;
};

/** Lets the patient select an insurer. The selection only takes effect when the patient presses "CONTINUE". */
export function HealthCardBottomSheet({ ref, insurers, selectedHMO, onHMOSelected }: Props) {
  const [pendingInsurer, setPendingInsurer] = useState(selectedHMO);
  useEffect(() => setPendingInsurer(selectedHMO), [selectedHMO]);
  const handleContinue = () => {
    onHMOSelected(pendingInsurer);
    ref.current?.dismiss();
  };
  return (
    <BottomSheetModalWrapper ref={ref}>
      <SheetFlatList
        role="radiogroup"
        aria-label="Health Card Provider"
        data={insurers}
        extraData={pendingInsurer}
        keyExtractor={(insurer: Insurer) => insurer.id}
        renderItem={({ item: insurer }: { item: Insurer }) => (
          <RadioSelection
            label={insurer.label}
            selected={insurer.id === pendingInsurer?.id}
            disabled={insurer.disabled}
            onPress={() => setPendingInsurer(insurer)}
            containerStyle={[styles.row, insurer.disabled && styles.disabled]}
          />
        )}
        stickyHeaderIndices={[0]}
        ListHeaderComponent={
          <Text role="heading" xClass="Title1" style={styles.header}>
            Select Health Card Provider
          </Text>
        }
        ListFooterComponent={
          <Button xClass="btn004Blue" title="CONTINUE" onPress={handleContinue} style={styles.button} />
        }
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
