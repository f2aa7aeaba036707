import type { TailType } from '@/core/screen/buttonTypes';
import { rightSideAdjust, TopBarComponent } from '@/core/screen/TopBar';

/** The top bar of a tab. It doesn't show the network status, because the tab bar does. */
export const TabTopBar = ({ tailType = 'help' }: { tailType?: TailType }) => (
  <TopBarComponent headType="logo" tailType={tailType} showNetworkStatus={false} rightSideStyle={rightSideAdjust} />
);
