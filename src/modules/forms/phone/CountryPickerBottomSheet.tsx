import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useSheetCode } from '@/components/widgets/sheets/useSheetCode';

import type { CountrySheetProps } from './CountrySheet';
import { Flag } from './Flag';

/** The sheet and the names of all countries are loaded when somebody wants to choose one. */
const load = () => import('./CountrySheet');

function OpenSheet(props: CountrySheetProps) {
  const code = useSheetCode(load, props.onClose);
  return code && <code.CountrySheet {...props} />;
}

type CountryPickerProps = {
  countryCode: string;
  callingCode: string;
  onSelectCountry: CountrySheetProps['onSelectCountry'];
  disabled?: boolean;
  showFlag?: boolean;
  onOpen?: () => void;
};

/** Shows a number's country, and lets another one be chosen. */
function CountryPickerBottomSheet(props: CountryPickerProps) {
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
        {showFlag && <Flag countryCode={countryCode} />}
        {!!callingCode && (
          <Text xClass="gray400" style={styles.code}>
            +{callingCode}
          </Text>
        )}
      </Touchable>
      {isOpen && (
        <OpenSheet countryCode={countryCode} onSelectCountry={onSelectCountry} onClose={() => setIsOpen(false)} />
      )}
    </>
  );
}

type LeadProps = Omit<CountryPickerProps, 'showFlag'> & { number: string; singleCode?: boolean };

/** What stands before a number: nothing where no country can be chosen and the number brings its own calling code. */
export const countryBefore = ({ number, singleCode, disabled, ...picker }: LeadProps) =>
  singleCode && number.startsWith('+') ? undefined : (
    <CountryPickerBottomSheet {...picker} disabled={singleCode || disabled} showFlag={!singleCode} />
  );

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // As large as the number beside it.
  code: { fontSize: 15 },
});
