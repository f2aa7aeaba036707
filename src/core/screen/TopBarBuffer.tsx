import { View } from 'react-native';

import { BAR_HEIGHT } from './buttonTypes';

/** As tall as a floating top bar, to keep what follows clear of it. */
export function TopBarBuffer(_: { showNetworkStatus?: boolean }) {
  return <View style={{ height: BAR_HEIGHT }} />;
}
