import { View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

/**
 * The time in milliseconds from the opening of a large modal until its content is rendered. The opening animation has
 * ended by then.
 */
export const contentDelay = 450;

/** A spinner for a modal that is still loading. Pass the expected height of the content. */
export const LoadingPanel = ({ height }: { height: number }) => (
  <View style={{ height, justifyContent: 'center' }}>
    <ActivityIndicator />
  </View>
);
