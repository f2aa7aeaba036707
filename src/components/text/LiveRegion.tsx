import type { ComponentProps } from 'react';
import { View } from 'react-native';

/**
 * Screen readers announce changes inside this view. `collapsable={false}` prevents that Android merges the view into
 * its parent, because it would then announce nothing.
 */
export const LiveRegion = (props: ComponentProps<typeof View>) => (
  <View aria-live="polite" collapsable={false} {...props} />
);
