import type { ComponentProps } from 'react';
import { View } from 'react-native';

/** A screen reader tells what changes inside. Android merges a plain view into its parent, and would then stay silent. */
export const LiveRegion = (props: ComponentProps<typeof View>) => (
  <View aria-live="polite" collapsable={false} {...props} />
);
