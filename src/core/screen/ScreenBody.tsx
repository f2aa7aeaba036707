import { Activity, useState } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';

import { useTimeout } from '../hooks/timers';
import type { ScreenBodyProps } from './PlainScreen.types';
import { TopBarBuffer } from './TopBarBuffer';

/** The content of a screen, or a spinner until the screen is ready. */
export function ScreenBody(props: ScreenBodyProps & { showNetworkStatus?: boolean }) {
  const { disableScroll, animatedScroll, scrollProps, showLogo, children } = props;
  const isReady = useReadiness(props.ready, props.minLoadingTime);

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
  const Scroll = animatedScroll ? Animated.ScrollView : ScrollView;
  return (
    // A button counts at its first press, even while the keyboard is open.
    <Scroll tabIndex={0} keyboardShouldPersistTaps="handled" {...scrollProps}>
      {content}
    </Scroll>
  );
}

/** Unless it is told, a screen is ready a moment after it opens: the way in stays smooth. */
function useReadiness(told?: boolean | null, pause?: number): boolean {
  const [settled, setSettled] = useState(!pause && Boolean(told));

  useTimeout(pause ?? 133, () => setSettled(true), !settled);

  return pause ? settled && told !== false : (told ?? settled);
}

const styles = StyleSheet.create({
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
