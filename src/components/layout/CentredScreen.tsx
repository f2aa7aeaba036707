/*
 * Fills the available space with white and stacks its children in the centre, with equal gaps and
 * padding around them.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';

import { Theme } from '../theme/Theme';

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
