import { Activity, useState } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

import { useTimeout } from '../hooks/timers';
import type { ScreenBodyProps } from './PlainScreen.types';
import { TopBarBuffer } from './TopBarBuffer';

/** The content of a screen, or a spinner until the screen is ready. */
export function ScreenBody(props: ScreenBodyProps & { showNetworkStatus?: boolean }) {
  const { disableScroll, animatedScroll, scrollProps, showLogo, children } = props;
  const isReady = useIsReady(props.ready, props.minLoadingTime);

  const content = (
    <>
      {props.showTopBarBuffer && <TopBarBuffer showNetworkStatus={props.showNetworkStatus} />}
      {props.prerender ? <Activity mode={isReady ? 'visible' : 'hidden'}>{children}</Activity> : isReady && children}
      {!isReady && (
        <View style={styles.spinner}>
          <ActivityIndicator
            showLogo={showLogo}
            size={showLogo ? undefined : 'large'}
            loaderCacheID={props.activityLoaderCacheID}
          />
        </View>
      )}
    </>
  );

  if (disableScroll) return content;
  const ScrollComponent = animatedScroll ? Animated.ScrollView : ScrollView;
  return (
    // Without "handled", the first press on a button would only close the keyboard.
    <ScrollComponent tabIndex={0} keyboardShouldPersistTaps="handled" {...scrollProps}>
      {content}
    </ScrollComponent>
  );
}

/** In milliseconds. Rendering the content right away would disturb the animation that opens the screen. */
const defaultLoadingTime = 133;

/** Whether to show the content. Without a `ready` value, that is the case once the loading time has passed. */
function useIsReady(ready?: boolean | null, minLoadingTime?: number): boolean {
  const [hasTimePassed, setHasTimePassed] = useState(!minLoadingTime && Boolean(ready));

  useTimeout(minLoadingTime ?? defaultLoadingTime, () => setHasTimePassed(true), !hasTimePassed);

  if (minLoadingTime) return hasTimePassed && ready !== false;
  return ready ?? hasTimePassed;
}

const styles = StyleSheet.create({
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
