import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useContext, useEffect, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { FadeGradient } from '@/components/bottom/FadeGradient';
import { BottomBarSharedValueContext } from '@/components/widgets/BottomBarFiller';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useIsAppActive } from '@/core/hooks/appState';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { NetworkStatus } from '@/core/screen/NetworkStatus';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { ActiveSessionsBanner } from '@/modules/consultations/components/ActiveSessionsBanner';
import { OnDemandBannerStatus } from '@/modules/onDemand/components/banner/OnDemandBannerStatus';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { coversFocus } from '@/platform/input/coversFocus';

import { TabItem } from './TabItem';

const BAR_HEIGHT = 64;
const padding = 10;

/** Floats over the end of every tab: messages, a banner, and the bar itself. */
export function BottomNavBar({ state, descriptors, navigation, insets }: BottomTabBarProps) {
  const refreshesAccount = useFeatureFlagSelector((flags) => flags.app_vxconfig.fetchAccountOnForeground);
  return (
    <View style={styles.area} onLayout={useSharedHeight()}>
      <SnackbarConsumer position="top" willConsumeExisting>
        <View style={styles.banners}>
          <FadeGradient />
          <ActiveSessionsBanner>
            <OnDemandBannerStatus />
          </ActiveSessionsBanner>
        </View>
        {refreshesAccount && <TokensFetcher />}
        <View style={[styles.bar, { paddingBottom: padding + insets.bottom }]}>
          <NetworkStatus showType="internet" slim />
          <View role="tablist" style={styles.items}>
            {state.routes.map(({ key, name }, index) => (
              <TabItem
                key={key}
                title={descriptors[key]?.options.title}
                index={index}
                routeName={name}
                isFocused={index === state.index}
                onOpen={navigation.navigate}
              />
            ))}
          </View>
        </View>
      </SnackbarConsumer>
    </View>
  );
}

/** Tells the tabs how much room to leave at their end, once the banners have settled. */
function useSharedHeight() {
  const shared = useContext(BottomBarSharedValueContext);
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!height) return;
    const timer = setTimeout(() => shared?.setValue(height), 400);
    return () => clearTimeout(timer);
  }, [shared, height]);
  return (event: LayoutChangeEvent) => {
    const { layout } = event.nativeEvent;
    // In a browser a covered bar has no size.
    if (!layout.height) return;
    setHeight(layout.height);
    coversFocus(event);
  };
}

/** Reads the account anew whenever the patient is back at the tabs. */
function TokensFetcher() {
  const refresh = TokenData.useValue((value) => value.refreshFunc);
  const isActive = useIsAppActive();
  const isSeen = useIsFocused() && isActive;
  useEffect(() => {
    if (isSeen) refresh();
  }, [isSeen, refresh]);
  return null;
}

const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  banners: { gap: 10, padding: 10, paddingBottom: 20, marginBottom: -20, pointerEvents: 'box-none' },
  bar: {
    minHeight: BAR_HEIGHT,
    justifyContent: 'center',
    paddingTop: padding,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0px -3px 12px rgba(0, 0, 0, 0.08)',
  },
  items: { flexDirection: 'row' },
});
