import type { ComponentProps } from 'react';
import { View } from 'react-native';

/**
 * Screen readers announce changes inside this view. Android would merge a collapsable view into its parent, and announce
 * nothing.
 */
export const LiveRegion = (props: ComponentProps<typeof View>) => (
  <View aria-live="polite" collapsable={false} {...props} />
);
