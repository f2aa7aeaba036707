/*
 * Shows a screen's children or a spinner, with or without a scroll view around them. `useIsReady`
 * combines the caller's `ready` with a timer. Its result decides whether the spinner is shown, and
 * whether the children are mounted or, with `prerender`, made visible.
 */
import { Activity, useState } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

import { useTimeout } from '../hooks/timers';
import type { ScreenBodyProps } from './PlainScreen.types';
import { TopBarBuffer } from './TopBarBuffer';

export function ScreenBody(props: ScreenBodyProps & { showNetworkStatus?: boolean }) {
  const { disableScroll, animatedScroll, scrollProps, showLogo, children } = props;
  const isReady = useIsReady(props);
  const prerenderedChildren = <Activity mode={isReady ? 'visible' : 'hidden'}>{children}</Activity>;
  // Here the children mount when the screen becomes ready, and unmount if `ready` turns false
  // again, which loses their state. `Activity` keeps that state while it hides them.
  const childrenWhenReady = isReady && children;

  const content = (
    <>
      {props.showTopBarBuffer && <TopBarBuffer showNetworkStatus={props.showNetworkStatus} />}
      {props.prerender ? prerenderedChildren : childrenWhenReady}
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
  // `scrollProps` is spread last, so a caller can override the two defaults before it.
  return (
    // Without "handled", the first press on a button would only close the keyboard.
    <ScrollComponent tabIndex={0} keyboardShouldPersistTaps="handled" {...scrollProps}>
      {content}
    </ScrollComponent>
  );
}

/** Delays the content, because rendering it would disturb the screen's opening animation. */
const defaultLoadingMs = 133;

/**
 * Without `ready`, the result turns true after 133 ms. If `ready` is true from the start and
 * `minLoadingTime` is 500, it turns true after 500 ms. Without `minLoadingTime`, it simply follows
 * `ready`, whatever the timer does.
 */
function useIsReady({ ready, minLoadingTime }: Pick<ScreenBodyProps, 'ready' | 'minLoadingTime'>): boolean {
  // A screen that is ready when it opens needs no timer, unless `minLoadingTime` is set.
  const isReadyAtOnce = Boolean(ready) && !minLoadingTime;
  const [isLoadingTimeOver, setIsLoadingTimeOver] = useState(isReadyAtOnce);
  const needsTimer = !isLoadingTimeOver;
  useTimeout(minLoadingTime ?? defaultLoadingMs, () => setIsLoadingTimeOver(true), needsTimer);

  const hasReadyProp = ready != null;
  if (!hasReadyProp) return isLoadingTimeOver;
  const mustWaitForTimer = Boolean(minLoadingTime);
  return mustWaitForTimer ? ready && isLoadingTimeOver : ready;
}

const styles = StyleSheet.create({
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
