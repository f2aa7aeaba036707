import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NetworkStatus } from './NetworkStatus';
import { BAR_HEIGHT } from './TopBar';

/** Empty space for the start of a screen's content, so that a floating top bar doesn't cover the content. */
export function TopBarBuffer({ showNetworkStatus }: { showNetworkStatus?: boolean }) {
  const { top } = useSafeAreaInsets();
  return (
    <View aria-hidden style={{ paddingTop: top, opacity: 0, zIndex: -1, pointerEvents: 'none' }}>
      {/* Invisible here. The top bar also contains this status, which makes the bar taller. */}
      {showNetworkStatus !== false && <NetworkStatus showType="internet" />}
      <View style={{ height: BAR_HEIGHT }} />
    </View>
  );
}
