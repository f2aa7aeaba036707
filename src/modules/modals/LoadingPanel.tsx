import { View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

/** In milliseconds: the larger modals are set up once they have come in. */
export const contentDelay = 450;

/** Keeps a panel open until its content is there. */
export const LoadingPanel = ({ height }: { height: number }) => (
  <View style={{ height, justifyContent: 'center' }}>
    <ActivityIndicator />
  </View>
);
