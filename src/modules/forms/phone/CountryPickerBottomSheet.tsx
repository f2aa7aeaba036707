import { lazy, Suspense, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

import type { CountrySheetProps } from './CountrySheet';
import { getFlag } from './phoneNumbers';

/** The sheet and the names of all countries are loaded when somebody wants to choose one. */
const CountrySheet = lazy(() => import('./CountrySheet').then((module) => ({ default: module.CountrySheet })));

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
          <Text allowFontScaling={false} style={styles.flag}>
            {getFlag(countryCode)}
          </Text>
        )}
        {!!callingCode && (
          <Text xClass="gray400" style={styles.code}>
            +{callingCode}
          </Text>
        )}
      </Touchable>
      {isOpen && (
        <Suspense>
          <CountrySheet countryCode={countryCode} onSelectCountry={onSelectCountry} onClose={() => setIsOpen(false)} />
        </Suspense>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  flag: { fontFamily: 'System', fontSize: 16 },
  // As large as the number beside it.
  code: { fontSize: 15 },
});
