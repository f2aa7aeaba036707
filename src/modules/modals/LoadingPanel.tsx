import { View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

/** Large modals render their content after this delay in milliseconds, when the opening animation has ended. */
export const contentDelay = 450;

/** A spinner for a modal that is still loading. `height` is the expected height of the content. */
export const LoadingPanel = ({ height }: { height: number }) => (
  <View style={{ height, justifyContent: 'center' }}>
    <ActivityIndicator />
  </View>
);
