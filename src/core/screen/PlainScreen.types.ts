import type { ComponentRef, ReactNode, Ref } from 'react';
import type { ScrollView, ScrollViewProps, StyleProp, ViewStyle } from 'react-native';

import type { Slot } from './Slot';
import type { TopBarProps } from './TopBar';

export type ScreenBarProps = Omit<TopBarProps, 'children' | 'rightSideStyle'> & {
  /**
   * With "floating", the bar lies over the body. With "default", the body starts below the bar. If the prop is missing,
   * the bar is floating, despite the name "default".
   */
  topBarType?: 'floating' | 'default';
  /** Shows the body as a white card on a grey background. */
  useCardish?: boolean;
  topBarContent?: Slot;
  /** True by default: moves the bar's right side 12 points to the right, which aligns an icon with the content. */
  adjustRightSide?: boolean;
  /** Called when the patient taps the bar outside its buttons. The tap also closes the keyboard. */
  touchableWithoutFeedbackOnPress?: () => void;
};

export type ScreenBodyProps = {
  /** Whether to show the children instead of a spinner. By default, the screen is ready shortly after it opens. */
  ready?: boolean | null;
  /** The minimum time for which the spinner is shown, in milliseconds. */
  minLoadingTime?: number;
  /** Renders the children in the background while the spinner is shown. Their effects run when the screen is ready. */
  prerender?: boolean;
  showLogo?: boolean;
  activityLoaderCacheID?: string;
  /**
   * For children that have their own scroll view. A floating top bar covers the start of the children, unless
   * `showTopBarBuffer` is true.
   */
  disableScroll?: boolean;
  animatedScroll?: boolean;
  scrollProps?: ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };
  mainContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Adds empty space above the children, so that a floating top bar doesn't cover them. With `disableScroll`, the
   * default is false, because a scroll view inside the children usually starts with its own `TopBarBuffer`.
   */
  showTopBarBuffer?: boolean;
  children?: ReactNode;
};

export type PlainScreenProps = ScreenBarProps &
  ScreenBodyProps & {
    /** Identifies the visible page of a screen with several pages. A new key moves the focus to the top of the page. */
    pageKey?: number | string;
    showTopBar?: boolean;
    backgroundColor?: string;
    firstComponent?: Slot;
    /** The area at the bottom, usually with buttons. Short notices (see `SnackbarConsumer`) appear above it. */
    lastComponent?: Slot;
    /** Whether the bottom area covers the end of the body. True by default. */
    lastComponentFloating?: boolean;
    /** Replaces the default style of the bottom area, including its position. */
    lastComponentWrapperStyle?: StyleProp<ViewStyle>;
    showLoading?: boolean;
    /**
     * What `showLoading` covers. "overlay" (the default) is for sending data: it covers the whole screen, and the
     * patient can't leave the screen. "inner" is for fetching data and covers only the body.
     */
    loadingScreenType?: 'overlay' | 'inner';
    /**
     * Whether to keep the phone's navigation bar from covering the end of the screen. True by default. Set this to
     * false if the children end with `SafeAreaBottom`, or if an outer `PlainScreen` already keeps this space free.
     */
    showSafeAreaBottom?: boolean;
  };
