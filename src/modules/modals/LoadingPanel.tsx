import { View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

/** Large modals render their content only after the opening animation. In milliseconds. */
export const contentDelay = 450;

/** A spinner for a modal that is still loading. `height` is about the height that the content will have. */
export const LoadingPanel = ({ height }: { height: number }) => (
  <View style={{ height, justifyContent: 'center' }}>
    <ActivityIndicator />
  </View>
);
