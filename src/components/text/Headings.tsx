/*
 * Renders a heading with an optional subheading, each from text, from a node or with an extra
 * component after it. Both go through `HeadingText`, which decides whether the text classes apply.
 */
import { memo, type ReactNode } from 'react';
import { Text as ReactNativeText, type StyleProp, View, type ViewStyle } from 'react-native';

import { type StyledTextProps, Text } from './StyledText';

type HeadingsProps = {
  containerStyle?: StyleProp<ViewStyle>;
  headingContainerStyle?: StyleProp<ViewStyle>;
  heading?: ReactNode;
  /** Level 1 is for a page title that isn't in the navigation bar. */
  level?: 1 | 2;
  /**
   * Spread after the defaults, so an `xClass` in here replaces `Title1` instead of adding to it,
   * and `aria-level` wins over `level`.
   */
  headingTextProps?: StyledTextProps;
  /**
   * Called as a plain function during the render and not mounted as a component, so any hooks in
   * it would belong to `Headings`.
   */
  headingComponent?: () => ReactNode;
  subheading?: ReactNode;
  subheadingTextProps?: StyledTextProps;
  subheadingComponent?: () => ReactNode;
  subheadingContainerStyle?: StyleProp<ViewStyle>;
};

const defaultSubheadingStyle = { paddingTop: 5 };

export const Headings = memo(function Headings(props: HeadingsProps) {
  const { heading, headingComponent, subheading, subheadingComponent } = props;
  const { subheadingContainerStyle = defaultSubheadingStyle } = props;
  return (
    <View style={props.containerStyle}>
      <View style={props.headingContainerStyle}>
        <HeadingText role="heading" aria-level={props.level ?? 2} xClass="Title1" {...props.headingTextProps}>
          {heading}
        </HeadingText>
        {headingComponent?.()}
      </View>
      {!!(subheading || subheadingComponent) && (
        <View style={subheadingContainerStyle}>
          <HeadingText xClass={['Body3', 'gray400']} {...props.subheadingTextProps}>
            {subheading}
          </HeadingText>
          {subheadingComponent?.()}
        </View>
      )}
    </View>
  );
});

/** Applies text classes to plain strings only. Other content has its own styles. */
function HeadingText({ children, xClass, ...textProps }: StyledTextProps) {
  // Without this, a missing heading would leave an empty element with the heading role.
  if (!children) return null;
  // `xClass` is dropped here, but the role, the level and a `style` still apply.
  if (typeof children !== 'string') return <ReactNativeText {...textProps}>{children}</ReactNativeText>;
  return (
    <Text xClass={xClass} {...textProps}>
      {children}
    </Text>
  );
}
