/*
 * Shows a search text, or a placeholder, inside a rounded button. Nothing can be typed here: a
 * press is handed to the parent through `onPressBar`.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { SearchIcon } from '@/components/icons/SearchIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

type Props = {
  text: string;
  /**
   * Affects both the style and the spoken label. With the text "Cardiology", screen readers get
   * "Search: Cardiology", but a placeholder is read as it is, because it isn't a search yet.
   */
  isPlaceHolder?: boolean;
  analyticsID?: string;
  /**
   * `memo` compares props by identity. A function or a `containerStyle` created during the
   * parent's render makes the bar render again each time.
   */
  onPressBar: () => void;
  containerStyle?: StyleProp<ViewStyle>;
};

const { primary, background, gray100 } = Theme.Colors.brand;

/** A button that looks like a search field. `onPressBar` opens the screen with the real search field. */
export const SearchBar = memo(function SearchBar(props: Props) {
  const { text, isPlaceHolder, analyticsID, onPressBar, containerStyle } = props;
  return (
    <View style={[styles.container, containerStyle]}>
      <Button
        plainMode
        aria-label={isPlaceHolder ? text : `Search: ${text}`}
        analyticsID={analyticsID}
        onPress={onPressBar}
        style={styles.bar}
      >
        <SearchIcon color={primary} />
        <Text numberOfLines={1} xClass={[isPlaceHolder ? 'Placeholder' : '_subheadBold', 'flex']}>
          {text}
        </Text>
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { paddingHorizontal: 20, paddingVertical: 10 },
  bar: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: gray100,
    backgroundColor: background,
  },
});
