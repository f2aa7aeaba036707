import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NetworkStatus } from './NetworkStatus';
import { BAR_HEIGHT } from './TopBar';

/** Empty space for the start of a screen's content, so that a floating top bar doesn't cover the content. */
export function TopBarBuffer({ showNetworkStatus }: { showNetworkStatus?: boolean }) {
  const { top } = useSafeAreaInsets();
  return (
    <View aria-hidden style={{ paddingTop: top, opacity: 0, zIndex: -1, pointerEvents: 'none' }}>
      {/* This status makes the top bar taller, so add its height here too. The status is invisible here. */}
      {showNetworkStatus !== false && <NetworkStatus showType="internet" />}
      <View style={{ height: BAR_HEIGHT }} />
    </View>
  );
}
