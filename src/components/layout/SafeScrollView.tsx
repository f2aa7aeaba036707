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
  /** Off: the children stand in a plain box. */
  useScrollView?: boolean;
  /** More room around the content, for inputs. */
  inputTemplate?: boolean;
  scrollViewStyle?: StyleProp<ViewStyle>;
  scrollViewProps?: ScrollViewProps;
  style?: StyleProp<ViewStyle>;
  safeAreaViewProps?: SafeAreaViewProps;
  /** Draws a status bar with dark letters too. */
  barStyle?: unknown;
  statusBarProps?: StatusBarProps;
  /** Stands below the body and doesn't scroll. */
  bottomChildren?: ReactNode;
  bottomStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A page body clear of the phone's edges. @unused */
export const SafeScrollView = memo(function SafeScrollView(props: SafeScrollViewProps) {
  const { useScrollView = true, inputTemplate = false, bottomChildren, children } = props;
  const content = { flexGrow: 1, padding: inputTemplate ? Spacing.EXTRALARGE : Spacing.BASE, paddingTop: 20 };
  return (
    <>
      {!!props.barStyle && <StatusBar barStyle="dark-content" {...props.statusBarProps} />}
      <SafeAreaView style={{ flex: 1 }} {...props.safeAreaViewProps}>
        {useScrollView ? (
          <ScrollView
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[content, props.scrollViewStyle]}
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
