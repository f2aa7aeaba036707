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
  const [isOpen, setIsOpen] = useState(false);
  /** Where the wheel was left, whether or not its date was taken. */
  const [wheel, setWheel] = useState('');
  const shown = getFormattedDate({ value, dateFormat });
  const look = textInputStyle({ value: shown, valid: !isMissing });

  const open = () => {
    // It would cover the sheet.
    Keyboard.dismiss();
    setIsOpen(true);
  };
  return (
    <>
      <Touchable aria-label={['Birthdate', shown].filter(Boolean).join(': ')} onPress={open} style={look.panelStyle}>
        <Text xClass={!shown && 'gray400'} style={{ flex: 1, fontSize: look.textStyle.fontSize }}>
          {shown || dateFormat}
        </Text>
        <CalendarIcon />
      </Touchable>
      {isOpen && (
        <BirthdateSheet value={wheel} onTurn={setWheel} onSelect={onChange} onClose={() => setIsOpen(false)} />
      )}
    </>
  );
}
