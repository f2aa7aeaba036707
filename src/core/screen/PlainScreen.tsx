import { useLayoutEffect } from 'react';
import { type ScrollViewProps, StyleSheet, View } from 'react-native';

import { SafeAreaBottom } from '@/components/buttons/SafeAreaBottom';
import { KeyboardAV } from '@/components/layout/KeyboardAV';
import { Theme } from '@/components/theme/Theme';
import { ignorePressesForPreviousScreen } from '@/platform/input/DoubleTapGuard';
import { keepFocusAboveBar } from '@/platform/input/keepFocusAboveBar';
import { CoverableContent } from '@/platform/views/CoverableContent';

import { usePreventLeaving } from '../hooks/usePreventLeaving';
import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';
import { LoadingOverlay } from './LoadingOverlay';
import type { PlainScreenProps } from './PlainScreen.types';
import { ScreenBar } from './ScreenBar';
import { ScreenBody } from './ScreenBody';
import { renderSlot } from './Slot';
import { usePageChange } from './usePageChange';

/** Makes the content of a scroll view at least as tall as the visible area. */
export const commonScrollViewProps: ScrollViewProps = { contentContainerStyle: { flexGrow: 1 } };

/** The layout of most screens: a top bar, a body that scrolls, and an optional area at the bottom. */
export function PlainScreen(props: PlainScreenProps) {
  const { showTopBar = true, topBarType, useCardish: hasCardStyle, disableScroll, showTopBarBuffer } = props;
  const { backgroundColor = hasCardStyle ? styles.grey.backgroundColor : 'white', mainContainerStyle } = props;
  const { showLoading, loadingScreenType = 'overlay', showSafeAreaBottom, lastComponent } = props;
  const isBarFloating = !hasCardStyle && topBarType !== 'default';
  // A floating bar lies over the top of the body, so add empty space of the same height above the content.
  const needsTopBarBuffer = showTopBarBuffer || (showTopBar && isBarFloating && !disableScroll);
  const bodyRef = usePageChange(props.pageKey);
  // One route can show several `PlainScreen`s in turn. Ignore presses that were meant for the previous screen.
  useLayoutEffect(ignorePressesForPreviousScreen, []);
  const isSending = Boolean(showLoading) && loadingScreenType === 'overlay';
  usePreventLeaving(isSending);

  return (
    <KeyboardAV style={styles.frame}>
      {renderSlot(props.firstComponent)}
      <CoverableContent isCovered={isSending}>
        <View style={[styles.fill, { backgroundColor }]}>
          {showTopBar && <ScreenBar {...props} isFloating={isBarFloating} />}
          <View ref={bodyRef} style={mainContainerStyle ?? (hasCardStyle ? styles.card : styles.body)}>
            <ScreenBody
              {...props}
              scrollProps={props.scrollProps ?? commonScrollViewProps}
              showTopBarBuffer={needsTopBarBuffer}
            />
            {showLoading && loadingScreenType === 'inner' && <LoadingOverlay activity="loading" />}
          </View>
          {lastComponent ? <BottomArea {...props} /> : null}
        </View>
      </CoverableContent>
      {showSafeAreaBottom !== false && <SafeAreaBottom />}
      {isSending && <LoadingOverlay activity="sending" />}
    </KeyboardAV>
  );
}

function BottomArea({ lastComponent, lastComponentFloating = true, lastComponentWrapperStyle }: PlainScreenProps) {
  const defaultStyle = lastComponentFloating ? styles.floating : undefined;
  // A floating area covers the end of the body, so scroll a focused element above this area.
  const handleLayout = lastComponentFloating ? keepFocusAboveBar : undefined;
  return (
    <View onLayout={handleLayout} style={lastComponentWrapperStyle ?? defaultStyle}>
      <SnackbarConsumer position="top" />
      {renderSlot(lastComponent)}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, backgroundColor: 'white' },
  fill: { flex: 1 },
  grey: { backgroundColor: Theme.Colors.brand.background },
  body: { flex: 1, backgroundColor: 'white' },
  card: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: 15,
    borderTopRightRadius: 15,
    backgroundColor: 'white',
  },
  floating: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 99, pointerEvents: 'box-none' },
});
