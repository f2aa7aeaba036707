import { type RefObject, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';

import type { TextInputRef } from '@/components/inputs/TextInput';
import { MAX_FONT_SIZE_MULTIPLIER, Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { logPress } from '@/core/logging/logging';

const { crimson, purple, gray200, gray400, gray900 } = Theme.Colors.colorThemes;

export type CodeInputProps = Omit<TextInputProps, 'ref' | 'style'> & {
  ref: RefObject<TextInputRef | null>;
  /** The name of the input for screen readers. */
  label: string;
  value: string;
  /** Called with the entered digits, at most `charLength`. */
  onChangeText: (value: string) => void;
  charLength: number;
  hasError?: boolean;
  /** Logged when the input gets the focus. */
  analyticsID?: string;
};

/** Shows one box for each digit. The patient types into an invisible text input that covers the boxes. */
export function CodeInput({
  ref,
  label,
  value,
  onChangeText,
  charLength,
  hasError,
  analyticsID,
  ...inputProps
}: CodeInputProps) {
  const [hasFocus, setHasFocus] = useState(false);

  useBlurOnKeyboardHide(ref);

  // After an error, the input is empty, even if the boxes still show the code. So the next digit starts a new code, and
  // pasting the same code again counts as a change.
  const inputValue = hasError ? '' : value;
  const borderColor = getBorderColor({ hasError, hasFocus, isComplete: value.length === charLength });
  return (
    <View style={styles.row}>
      {Array.from({ length: charLength }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the boxes never change their order
        <View key={index} aria-hidden style={[styles.box, { borderColor }]}>
          <Text style={styles.digit}>{value[index]}</Text>
        </View>
      ))}
      <TextInput
        autoFocus
        inputMode="tel"
        autoComplete="one-time-code"
        importantForAutofill="yes"
        selectTextOnFocus
        selectionHandleColor="transparent"
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        {...inputProps}
        ref={ref}
        aria-label={label}
        value={inputValue}
        onChangeText={(text) => onChangeText(extractCode({ text, previousDigits: inputValue, charLength }))}
        onFocus={() => {
          setHasFocus(true);
          logPress(analyticsID);
        }}
        onBlur={() => setHasFocus(false)}
        style={styles.input}
      />
    </View>
  );
}

type ChangedText = { text: string; previousDigits: string; charLength: number };

/** Returns the digits of `text`. If the patient has pasted a complete code, returns only the pasted digits. */
function extractCode({ text, previousDigits, charLength }: ChangedText) {
  const digits = text.replace(/\D/g, '');
  const addedDigits = digits.startsWith(previousDigits) ? digits.slice(previousDigits.length) : '';
  const hasPastedCode = addedDigits.length >= charLength;
  return (hasPastedCode ? addedDigits : digits).slice(0, charLength);
}

type InputStatus = { hasError?: boolean; hasFocus: boolean; isComplete: boolean };

function getBorderColor({ hasError, hasFocus, isComplete }: InputStatus) {
  if (hasError) return crimson;
  if (hasFocus) return purple;
  return isComplete ? gray400 : gray200;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 5, width: '100%', minWidth: 280, maxWidth: 320 },
  box: {
    flex: 1,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    backgroundColor: 'white',
  },
  digit: { fontSize: 20, color: gray900 },
  // iPhones don't send touches to a fully transparent view, but a long press has to open the menu with "Paste".
  input: { ...StyleSheet.absoluteFill, opacity: 0.02, color: 'transparent' },
});
