import type { ComponentRef, ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, type StyleProp, View, type ViewStyle } from 'react-native';

import type { ModalController } from '../modalStack/types';
import { fill, type Slot } from './Slot';
import { TopBarComponent, type TopBarProps } from './TopBar';

export type PlainScreenProps = Pick<
  TopBarProps,
  | 'title'
  | 'headType'
  | 'head'
  | 'showHead'
  | 'onPress'
  | 'buttonProps'
  | 'tailType'
  | 'tail'
  | 'showTail'
  | 'tailOnPress'
  | 'showNetworkStatus'
  | 'rootContainerStyle'
> & {
  showTopBar?: boolean;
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

  /** Children or spinner; without it the screen is ready a moment after it opens. */
  ready?: boolean | null;
  showLogo?: boolean;
  activityLoaderCacheID?: string;
  disableScroll?: boolean;
  animatedScroll?: boolean;
  scrollProps?: ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };
  mainContainerStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  showTopBarBuffer?: boolean;
  children?: ReactNode;

  firstComponent?: Slot;
  /** The bottom area: buttons and bars. Messages of the screen rise from its upper edge. */
  lastComponent?: Slot;
  /** True (the default) lays the bottom area over the body's end; false gives it a place of its own. */
  lastComponentFloating?: boolean;
  lastComponentWrapperStyle?: StyleProp<ViewStyle>;
  showLoading?: boolean;
  /** Covers the whole frame ("overlay", the default) or only the body ("inner") while `showLoading` is set. */
  loadingScreenType?: 'overlay' | 'inner';
  /** Gives the screen a modal stack of its own. */
  useModal?: boolean;
  modalRef?: Ref<ModalController>;
  showSafeAreaBottom?: boolean;
};

export const commonScrollViewProps: ScrollViewProps = { contentContainerStyle: { flexGrow: 1 } };

/** The frame of a screen: top bar, body, bottom area. */
export function PlainScreen({ children, lastComponent, disableScroll, scrollProps, ...bar }: PlainScreenProps) {
  return (
    <View style={{ flex: 1 }}>
      <TopBarComponent {...bar} />
      {disableScroll ? children : <ScrollView {...(scrollProps ?? commonScrollViewProps)}>{children}</ScrollView>}
      {fill(lastComponent)}
    </View>
  );
}
