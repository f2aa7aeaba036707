/*
 * Lays out a page as an optional status bar, a body that scrolls or stays fixed, and an optional
 * row at the bottom. The row is a sibling of the body, so it stays in place while the body
 * scrolls.
 */
import { memo, type ReactNode } from 'react';
import {
  ScrollView,
  type ScrollViewProps,
  StatusBar,
  type StatusBarProps,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';

import { Theme } from '../theme/Theme';
import { Row } from './Row';

const { Spacing } = Theme;

type SafeScrollViewProps = {
  /**
   * If false, the body is a plain view without the default padding, and `inputTemplate` has no
   * effect.
   */
  useScrollView?: boolean;
  /** Wider padding, for pages with input fields. */
  inputTemplate?: boolean;
  /**
   * Applies to the content inside the scroll view, not to its frame.
   */
  scrollViewStyle?: StyleProp<ViewStyle>;
  /**
   * Spread last, so a `contentContainerStyle` in here replaces the default padding and
   * `scrollViewStyle` altogether.
   */
  scrollViewProps?: ScrollViewProps;
  /**
   * Only used if `useScrollView` is false.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * A `style` in here replaces `flex: 1` instead of being merged with it.
   */
  safeAreaViewProps?: SafeAreaViewProps;
  /** Any truthy value renders a status bar with dark text. */
  barStyle?: unknown;
  /**
   * Has no effect unless `barStyle` is truthy.
   */
  statusBarProps?: StatusBarProps;
  bottomChildren?: ReactNode;
  bottomStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The body of a page, within the safe area of the screen. @unused */
export const SafeScrollView = memo(function SafeScrollView(props: SafeScrollViewProps) {
  const { useScrollView = true, inputTemplate = false, bottomChildren, children } = props;
  const padding = inputTemplate ? Spacing.EXTRALARGE : Spacing.BASE;
  return (
    <>
      {!!props.barStyle && <StatusBar barStyle="dark-content" {...props.statusBarProps} />}
      <SafeAreaView style={{ flex: 1 }} {...props.safeAreaViewProps}>
        {useScrollView ? (
          <ScrollView
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[{ flexGrow: 1, padding, paddingTop: 20 }, props.scrollViewStyle]}
            {...props.scrollViewProps}
          >
            {children}
          </ScrollView>
        ) : (
          <View style={[{ height: '100%', flexShrink: 1 }, props.style]}>{children}</View>
        )}
        {!!bottomChildren && (
          <Row justifyContent="space-around" style={[{ paddingVertical: 10 }, props.bottomStyle]}>
            {bottomChildren}
          </Row>
        )}
      </SafeAreaView>
    </>
  );
});
