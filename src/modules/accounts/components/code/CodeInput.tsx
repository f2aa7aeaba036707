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
  /** For screen readers, to whom this is one field. */
  label: string;
  value: string;
  /** Gets the digits alone, and no more than there are boxes: a pasted message may hold more. */
  onChangeText: (value: string) => void;
  charLength: number;
  hasError?: boolean;
  /** Under which name the way into the field is counted. */
  analyticsID?: string;
};

/** A row of boxes, one a digit, under one field that nobody sees. */
export function CodeInput({
  ref,
  label,
  value,
  onChangeText,
  charLength,
  hasError,
  analyticsID,
  ...settings
}: CodeInputProps) {
  const [hasFocus, setHasFocus] = useState(false);

  useBlurOnKeyboardHide(ref);

  // Behind a code that failed the next one begins, which may be the same one pasted again.
  const entered = hasError ? '' : value;
  const borderColor = borderOf({ hasError, hasFocus, isFull: value.length === charLength });
  return (
    <View style={styles.row}>
      {Array.from({ length: charLength }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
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
        {...settings}
        ref={ref}
        aria-label={label}
        value={entered}
        onChangeText={(typed) => onChangeText(findCode(typed, entered, charLength))}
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

/** A pasted message holds more than its code, and may come behind digits that were typed before. */
function findCode(typed: string, former: string, length: number) {
  const digits = typed.replace(/\D/g, '');
  const added = digits.startsWith(former) ? digits.slice(former.length) : '';
  return (added.length < length ? digits : added).slice(0, length);
}

type Standing = { hasError?: boolean; hasFocus: boolean; isFull: boolean };

function borderOf({ hasError, hasFocus, isFull }: Standing) {
  if (hasError) return crimson;
  if (hasFocus) return purple;
  return isFull ? gray400 : gray200;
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
  // Not quite transparent: an iPhone gives no touches to what can't be seen, and a long press has to offer "Paste".
  input: { ...StyleSheet.absoluteFill, opacity: 0.02, color: 'transparent' },
});
