import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { StyledText } from '@/components/text/StyledText';

import type { CountrySheetProps } from './CountrySheet';
import { flagOf } from './phoneNumbers';

export type CountryPickerProps = {
  countryCode: string;
  callingCode: string;
  onSelectCountry: CountrySheetProps['onSelectCountry'];
  disabled?: boolean;
  showFlag?: boolean;
  onOpen?: () => void;
};

/** Shows a number's country, and lets another one be chosen. */
export function CountryPickerBottomSheet(props: CountryPickerProps) {
  const { countryCode, callingCode, onSelectCountry, disabled, showFlag, onOpen } = props;
  const [isOpen, setIsOpen] = useState(false);

  const open = () => {
    onOpen?.();
    setIsOpen(true);
  };
  return (
    <>
      <Touchable
        aria-label={`Country code +${callingCode}`}
        onPress={open}
        disabled={disabled}
        hitSlop={10}
        style={styles.button}
      >
        {showFlag && (
          <StyledText allowFontScaling={false} style={styles.flag}>
            {flagOf(countryCode)}
          </StyledText>
        )}
        {!!callingCode && <StyledText xClass="gray400">+{callingCode}</StyledText>}
      </Touchable>
      {isOpen && <Sheet countryCode={countryCode} onSelectCountry={onSelectCountry} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/** The names of all countries load when somebody wants to choose one. */
function Sheet(props: CountrySheetProps) {
  const { CountrySheet } = require('./CountrySheet') as typeof import('./CountrySheet');
  return <CountrySheet {...props} />;
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  flag: { fontFamily: 'System', fontSize: 16 },
});
