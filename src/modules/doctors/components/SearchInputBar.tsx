import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { TextInput, type TextInputProps } from '@/components/inputs/TextInput';
import { Theme } from '@/components/theme/Theme';
import { useAnalyticsScreenID } from '@/core/logging/screenID';

type Props = Omit<TextInputProps, 'style' | 'analyticsID'> & { containerStyle?: StyleProp<ViewStyle> };

/** A line to search by, in a rounded grey box. */
export const SearchInputBar = memo(function SearchInputBar({ containerStyle, textStyle, ...input }: Props) {
  return (
    <View style={containerStyle}>
      <TextInput
        aria-label={input.placeholder || 'Search'}
        {...input}
        analyticsID={useAnalyticsScreenID('_SearchInput')}
        style={styles.box}
        textStyle={[styles.text, textStyle]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  box: { width: '100%', minHeight: 40, borderRadius: 10, backgroundColor: Theme.Colors.brand.default },
  text: { minHeight: 40, textAlign: 'left' },
});
