/*
 * Shows a text field with a search icon at its end and optional content below. Focus events of the
 * field set a state that tints the icon purple and is passed back to the field.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SearchIcon } from '../icons/SearchIcon';
import { TextField, type TextFieldProps } from '../inputs/TextField';
import { Theme } from '../theme/Theme';

type Props = TextFieldProps & {
  /** Rendered below the field. */
  children?: ReactNode;
};

/**
 * `fieldProps` are spread last, so a caller's `onFocus` or `onBlur` replaces the handler here, and
 * the icon no longer follows that event.
 */
export function LiveSearch({ children, ...fieldProps }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  const iconColor = isFocused ? Theme.Colors.brand.purple : undefined;
  return (
    <View style={styles.container}>
      <TextField
        tail={
          <View style={styles.icon}>
            <SearchIcon color={iconColor} />
          </View>
        }
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        isFocused={isFocused}
        optional
        {...fieldProps}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { width: '100%', minHeight: 56, justifyContent: 'center' },
  icon: { marginVertical: -8 },
});
