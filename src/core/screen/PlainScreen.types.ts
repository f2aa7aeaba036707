import type { ComponentRef, ReactNode, Ref } from 'react';
import type { ScrollView, ScrollViewProps, StyleProp, ViewStyle } from 'react-native';

import type { Slot } from './Slot';
import type { TopBarProps } from './TopBar';

export type ScreenBarProps = Omit<TopBarProps, 'children' | 'rightSideStyle'> & {
  /** "floating" (the default) lies over the body; "default" has a place of its own above it. */
  topBarType?: 'floating' | 'default';
  /** The body is a white card on a grey screen. */
  useCardish?: boolean;
  /** Drawn inside the bar, under the title. */
  topBarContent?: Slot;
  /** False leaves the bar's right side where it is; it otherwise stands 12 points further to the right. */
  adjustRightSide?: boolean;
  /** Called after a tap on the bar has closed the keyboard. */
  touchableWithoutFeedbackOnPress?: () => void;
};

export type ScreenBodyProps = {
  /** Children or spinner; without it the screen is ready a moment after it opens. */
  ready?: boolean | null;
  /** For so many milliseconds the spinner turns in any case. Their end draws the body alone, not the frame around it. */
  minLoadingTime?: number;
  /** The children are known before it is ready: they are drawn out of sight meanwhile, without their effects. */
  prerender?: boolean;
  showLogo?: boolean;
  activityLoaderCacheID?: string;
  /** For a body that scrolls by itself. It begins under the floating bar: see `showTopBarBuffer`. */
  disableScroll?: boolean;
  /** Scrolls in an `Animated.ScrollView`. */
  animatedScroll?: boolean;
  scrollProps?: ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };
  mainContainerStyle?: StyleProp<ViewStyle>;
  /** Keeps the body clear of a floating bar. What shall scroll under the bar begins with a `TopBarBuffer` instead. */
  showTopBarBuffer?: boolean;
  children?: ReactNode;
};

export type PlainScreenProps = ScreenBarProps &
  ScreenBodyProps & {
    /** Which page of several is shown. Another one counts as another screen, for the focus and for double presses. */
    pageKey?: number | string;
    showTopBar?: boolean;
    backgroundColor?: string;
    firstComponent?: Slot;
    /** The bottom area: buttons and bars. Messages of the screen rise from its upper edge. */
    lastComponent?: Slot;
    /** True (the default) lays the bottom area over the body's end; false gives it a place of its own. */
    lastComponentFloating?: boolean;
    /** Takes the place of the bottom area's own style, floating or not. */
    lastComponentWrapperStyle?: StyleProp<ViewStyle>;
    showLoading?: boolean;
    /**
     * What `showLoading` covers. The whole frame ("overlay", the default) is for what is sent: the screen can't be left
     * meanwhile. Only the body ("inner") is for what is fetched.
     */
    loadingScreenType?: 'overlay' | 'inner';
    showSafeAreaBottom?: boolean;
  };
