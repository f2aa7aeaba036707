import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { DatePicker } from '@/modules/forms/date/DatePicker';
import { useConfirmDateButton } from '@/modules/forms/date/useConfirmDateButton';

type Props = {
  wheelDate: string;
  onWheelChange: (date: string) => void;
  onSelect: (date: string) => void;
  onClose: () => void;
};

export function BirthdateSheet({ wheelDate, onWheelChange, onSelect, onClose }: Props) {
  const sheetRef = useRef<SheetRef>(null);
  useEffect(() => sheetRef.current?.present(), []);
  // If the patient presses the button while the date picker is scrolling, the button waits until it stops.
  const { scrollListeners, buttonProps } = useConfirmDateButton(wheelDate, (selectedDate) => {
    onSelect(selectedDate);
    sheetRef.current?.dismiss();
  });

  return (
    // Prevents a drag on the wheel from also moving the sheet.
    <BottomSheetModalWrapper ref={sheetRef} enableContentPanningGesture={false} onDismiss={onClose}>
      <View style={styles.sheet}>
        <Text role="heading" xClass={['Title3', 'textCenter']}>
          Select Date
        </Text>
        <DatePicker value={wheelDate} height={165} onChange={onWheelChange} {...scrollListeners} />
        <Button title="Select" {...buttonProps} />
      </View>
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({ sheet: { gap: Theme.Spacing.LARGE, padding: Theme.Spacing.LARGE } });
