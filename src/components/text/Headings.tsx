import { memo, type ReactNode } from 'react';
import { Text as PlatformText, type StyleProp, View, type ViewStyle } from 'react-native';

import { type StyledTextProps, Text } from './StyledText';

type HeadingsProps = {
  containerStyle?: StyleProp<ViewStyle>;
  headingContainerStyle?: StyleProp<ViewStyle>;
  heading?: ReactNode;
  /** 1 for the title of a page whose bar has none. */
  level?: 1 | 2;
  headingTextProps?: StyledTextProps;
  /** Draws more after the heading, in its row. */
  headingComponent?: () => ReactNode;
  subheading?: ReactNode;
  subheadingTextProps?: StyledTextProps;
  subheadingComponent?: () => ReactNode;
  subheadingContainerStyle?: StyleProp<ViewStyle>;
};

const belowHeading = { paddingTop: 5 };

/** A heading with an optional subheading below. */
export const Headings = memo(function Headings(props: HeadingsProps) {
  const { heading, headingComponent, subheading, subheadingComponent } = props;
  const { subheadingContainerStyle = belowHeading } = props;
  return (
    <View style={props.containerStyle}>
      <View style={props.headingContainerStyle}>
        <Words role="heading" aria-level={props.level ?? 2} xClass="Title1" {...props.headingTextProps}>
          {heading}
        </Words>
        {headingComponent?.()}
      </View>
      {!!(subheading || subheadingComponent) && (
        <View style={subheadingContainerStyle}>
          <Words xClass={['Body3', 'gray400']} {...props.subheadingTextProps}>
            {subheading}
          </Words>
          {subheadingComponent?.()}
        </View>
      )}
    </View>
  );
});

function Words({ children, xClass, ...rest }: StyledTextProps) {
  if (!children) return null;
  if (typeof children !== 'string') return <PlatformText {...rest}>{children}</PlatformText>;
  return (
    <Text xClass={xClass} {...rest}>
      {children}
    </Text>
  );
}
