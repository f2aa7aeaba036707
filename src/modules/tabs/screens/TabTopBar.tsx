import type { TailType } from '@/core/screen/buttonTypes';
import { rightSideAdjust, TopBarComponent } from '@/core/screen/TopBar';

/** The top of a tab. The tab bar tells of a lost connection, so this one doesn't. */
export const TabTopBar = ({ tailType = 'help' }: { tailType?: TailType }) => (
  <TopBarComponent headType="logo" tailType={tailType} showNetworkStatus={false} rightSideStyle={rightSideAdjust} />
);
