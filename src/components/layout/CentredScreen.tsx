import { StyleSheet, View, type ViewProps } from 'react-native';

import { Theme } from '../theme/Theme';

/** A full screen with centred content, such as an error message. */
export const CentredScreen = (props: Omit<ViewProps, 'style'>) => <View {...props} style={styles.screen} />;

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.LARGE,
    padding: Theme.Spacing.LARGE,
    backgroundColor: Theme.Colors.brand.white,
  },
});
