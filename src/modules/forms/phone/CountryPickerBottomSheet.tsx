/*
 * Shows the calling code beside a phone number as a button that opens a sheet for selecting
 * another country. `renderCountryPicker` decides whether the button appears and whether it can be
 * pressed. Pressing it mounts `LazyCountrySheet`, which loads the sheet's code and then renders
 * it. The selection goes straight to `onSelectCountry`, while closing the sheet only resets the
 * local open state.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useSheetCode } from '@/components/widgets/sheets/useSheetCode';

import type { CountrySheetProps } from './CountrySheet';
import { Flag } from './Flag';

/**
 * The code of the sheet contains the names of all countries. So only load this code when the patient opens the sheet.
 */
const loadSheet = () => import('./CountrySheet');

/**
 * Renders nothing until the module is available, so the sheet appears with a short delay if its
 * code still has to load.
 */
function LazyCountrySheet(props: CountrySheetProps) {
  const sheetModule = useSheetCode(loadSheet, props.onClose);
  return sheetModule && <sheetModule.CountrySheet {...props} />;
}

type CountryPickerProps = {
  countryCode: string;
  callingCode: string;
  onSelectCountry: CountrySheetProps['onSelectCountry'];
  disabled?: boolean;
  showFlag?: boolean;
  onOpen?: () => void;
};

function CountryPickerBottomSheet(props: CountryPickerProps) {
  const { countryCode, callingCode, onSelectCountry, disabled, showFlag, onOpen } = props;
  // The sheet is only mounted while this is true. Closing it discards its state, so the next
  // opening starts with an empty search.
  const [isSheetOpen, setIsSheetOpen] = useState(false);

  const openSheet = () => {
    // Runs before the sheet is mounted, so the caller can react first.
    onOpen?.();
    setIsSheetOpen(true);
  };
  return (
    <>
      <Touchable
        aria-label={`Country code +${callingCode}`}
        onPress={openSheet}
        disabled={disabled}
        hitSlop={10}
        style={styles.button}
      >
        {showFlag && <Flag countryCode={countryCode} />}
        {!!callingCode && (
          <Text xClass="gray400" style={styles.callingCode}>
            +{callingCode}
          </Text>
        )}
      </Touchable>
      {isSheetOpen && (
        <LazyCountrySheet
          countryCode={countryCode}
          onSelectCountry={onSelectCountry}
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  );
}

/**
 * `showFlag` is left out because it follows from `singleCode`.
 */
type RenderOptions = Omit<CountryPickerProps, 'showFlag'> & {
  number: string;
  /** If true, the patient can't select another country. */
  singleCode?: boolean;
};

export function renderCountryPicker({ number, singleCode, disabled, ...pickerProps }: RenderOptions) {
  const containsCallingCode = number.startsWith('+');
  // A number such as "+63917" already shows its calling code, and no other country can be
  // selected, so the button would add nothing. For "0917", the code still appears, but without a
  // flag and disabled. Without `singleCode`, the button is always rendered.
  if (singleCode && containsCallingCode) return undefined;
  return <CountryPickerBottomSheet {...pickerProps} disabled={singleCode || disabled} showFlag={!singleCode} />;
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Same font size as the phone number in the field.
  callingCode: { fontSize: 15 },
});
