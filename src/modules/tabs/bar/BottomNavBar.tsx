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
import { keepFocusAboveBar } from '@/platform/input/keepFocusAboveBar';

import { TabItem } from './TabItem';

const BAR_HEIGHT = 64;
const barPadding = 10;

const heightUpdateDelayMs = 400;

/** The bar with the main tabs, below the snackbars and banners. */
export function BottomNavBar({ state, descriptors, navigation, insets }: BottomTabBarProps) {
  const shouldFetchAccount = useFeatureFlagSelector((flags) => flags.app_vxconfig.fetchAccountOnForeground);
  const handleLayout = useHeightUpdates();
  return (
    <View style={styles.area} onLayout={handleLayout}>
      <SnackbarConsumer position="top" willConsumeExisting>
        <View style={styles.banners}>
          <FadeGradient />
          <ActiveSessionsBanner>
            <OnDemandBannerStatus />
          </ActiveSessionsBanner>
        </View>
        {shouldFetchAccount && <TokensFetcher />}
        <View style={[styles.bar, { paddingBottom: barPadding + insets.bottom }]}>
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

/**
 * Returns the `onLayout` handler of the bottom bar. The handler saves the height of the bar and its banners. Each page
 * leaves this space free at its end.
 */
function useHeightUpdates() {
  const sharedHeight = useContext(BottomBarSharedValueContext);
  const [measuredHeight, setMeasuredHeight] = useState(0);
  useEffect(() => {
    if (!measuredHeight) return;
    // Banners can appear and disappear quickly, so wait until the height has settled.
    const timer = setTimeout(() => sharedHeight?.setValue(measuredHeight), heightUpdateDelayMs);
    return () => clearTimeout(timer);
  }, [sharedHeight, measuredHeight]);
  return (event: LayoutChangeEvent) => {
    const { layout } = event.nativeEvent;
    // In a browser, the bar has no size while another screen covers it.
    if (!layout.height) return;
    setMeasuredHeight(layout.height);
    // Browsers need the bar's height to scroll a focused field above the bar.
    keepFocusAboveBar(event);
  };
}

/** Fetches the account's details each time the patient returns to the tabs. */
function TokensFetcher() {
  const refreshAccount = TokenData.useValue((tokenData) => tokenData.refreshFunc);
  const isAppActive = useIsAppActive();
  const isFocused = useIsFocused();
  const isVisible = isFocused && isAppActive;
  useEffect(() => {
    if (isVisible) refreshAccount();
  }, [isVisible, refreshAccount]);
  return null;
}

const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  banners: { gap: 10, padding: 10, paddingBottom: 20, marginBottom: -20, pointerEvents: 'box-none' },
  bar: {
    minHeight: BAR_HEIGHT,
    justifyContent: 'center',
    paddingTop: barPadding,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0px -3px 12px rgba(0, 0, 0, 0.08)',
  },
  items: { flexDirection: 'row' },
});
