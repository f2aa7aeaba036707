import { useState } from 'react';
import { Keyboard } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { textInputStyle } from '@/components/inputs/textFieldStyle';
import { Text } from '@/components/text/StyledText';
import { getFormattedDate } from '@/modules/forms/date/getFormattedDate';

import { BirthdateSheet } from './BirthdateSheet';

type Props = { value: string; isMissing: boolean; onChange: (date: string) => void };

const dateFormat = 'MM/DD/YYYY';

export function BirthdateField({ value, isMissing, onChange }: Props) {
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  /** The date that the wheel shows. Kept when the patient closes the sheet without selecting a date. */
  const [wheelDate, setWheelDate] = useState('');
  const formattedDate = getFormattedDate({ value, dateFormat });
  const fieldStyle = textInputStyle({ value: formattedDate, valid: !isMissing });
  const label = formattedDate ? `Birthdate: ${formattedDate}` : 'Birthdate';

  const openSheet = () => {
    // The keyboard would cover the sheet.
    Keyboard.dismiss();
    setIsSheetOpen(true);
  };
  return (
    <>
      <Touchable aria-label={label} onPress={openSheet} style={fieldStyle.panelStyle}>
        <Text xClass={!formattedDate && 'gray400'} style={{ flex: 1, fontSize: fieldStyle.textStyle.fontSize }}>
          {formattedDate || dateFormat}
        </Text>
        <CalendarIcon />
      </Touchable>
      {isSheetOpen && (
        <BirthdateSheet
          wheelDate={wheelDate}
          onWheelChange={setWheelDate}
          onSelect={onChange}
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  );
}
