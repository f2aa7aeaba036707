import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { DatePicker } from '@/modules/forms/date/DatePicker';
import { useWheelChoice } from '@/modules/forms/date/useWheelChoice';

type Props = { value: string; onTurn: (date: string) => void; onSelect: (date: string) => void; onClose: () => void };

/** A wheel of dates in a sheet. What it shows counts only once it is selected. */
export function BirthdateSheet({ value, onTurn, onSelect, onClose }: Props) {
  const sheet = useRef<SheetRef>(null);
  useEffect(() => sheet.current?.present(), []);
  const { wheel, button } = useWheelChoice(value, (chosen) => {
    onSelect(chosen);
    sheet.current?.dismiss();
  });

  return (
    // A drag turns the wheel and leaves the sheet where it is.
    <BottomSheetModalWrapper ref={sheet} enableContentPanningGesture={false} onDismiss={onClose}>
      <View style={styles.sheet}>
        <Text role="heading" xClass={['Title3', 'textCenter']}>
          Select Date
        </Text>
        <DatePicker value={value} height={165} onChange={onTurn} {...wheel} />
        <Button title="Select" {...button} />
      </View>
    </BottomSheetModalWrapper>
  );
}

const styles = StyleSheet.create({ sheet: { gap: Theme.Spacing.LARGE, padding: Theme.Spacing.LARGE } });
