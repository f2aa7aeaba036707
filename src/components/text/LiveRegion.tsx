import type { ComponentProps } from 'react';
import { View } from 'react-native';

/**
 * Screen readers announce changes inside this view. Without `collapsable={false}`, Android would merge the view into
 * its parent and announce nothing.
 */
export const LiveRegion = (props: ComponentProps<typeof View>) => (
  <View aria-live="polite" collapsable={false} {...props} />
);
