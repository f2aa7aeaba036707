/*
 * Wraps the shared text input in the look of a search field and derives its analytics ID from the
 * current screen. Other input props pass through unchanged.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { TextInput, type TextInputProps } from '@/components/inputs/TextInput';
import { Theme } from '@/components/theme/Theme';
import { useAnalyticsScreenID } from '@/core/logging/screenID';

/**
 * `style` and `analyticsID` are left out because the component sets both itself. Use
 * `containerStyle` for the outer view and `textStyle` to override the text, for example its
 * alignment.
 */
type Props = Omit<TextInputProps, 'style' | 'analyticsID'> & { containerStyle?: StyleProp<ViewStyle> };

export const SearchInputBar = memo(function SearchInputBar({ containerStyle, textStyle, ...inputProps }: Props) {
  const analyticsID = useAnalyticsScreenID('_SearchInput');
  return (
    <View style={containerStyle}>
      <TextInput
        aria-label={inputProps.placeholder || 'Search'}
        {...inputProps}
        analyticsID={analyticsID}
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
