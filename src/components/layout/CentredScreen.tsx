import { StyleSheet, View, type ViewProps } from 'react-native';

import { Theme } from '../theme/Theme';

/** Stands in place of a screen, or of the whole app, with few things in its middle. */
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
