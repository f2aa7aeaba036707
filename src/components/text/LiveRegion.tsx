import { View, type ViewProps } from 'react-native';

/** A screen reader tells what changes inside. Android merges a plain view into its parent, and would then stay silent. */
export const LiveRegion = (props: ViewProps) => <View aria-live="polite" collapsable={false} {...props} />;
