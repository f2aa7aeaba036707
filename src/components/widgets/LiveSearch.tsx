import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SearchIcon } from '../icons/SearchIcon';
import { TextField, type TextFieldProps } from '../inputs/TextField';
import { Theme } from '../theme/Theme';

type Props = TextFieldProps & {
  /** Drawn under the field. */
  children?: ReactNode;
};

/** A search field whose magnifier lights up while somebody writes in it. */
export function LiveSearch({ optional = true, children, ...field }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  const color = isFocused ? Theme.Colors.brand.purple : undefined;
  return (
    <View style={styles.place}>
      <TextField
        tail={
          <View style={styles.icon}>
            <SearchIcon color={color} />
          </View>
        }
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        isFocused={isFocused}
        {...field}
        optional={optional}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: '100%', minHeight: 56, justifyContent: 'center' },
  icon: { marginVertical: -8 },
});
