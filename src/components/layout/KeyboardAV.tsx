import type { ComponentType } from 'react';
import { KeyboardAvoidingView, Platform, type ViewProps } from 'react-native';

type KeyboardAVProps = ViewProps & {
  /** Stands in its place on Android. */
  customComponent?: ComponentType<ViewProps>;
};

const fill = { flex: 1 };

/** Keeps its content clear of the keyboard, which covers the app on today's Android as it does on an iPhone. */
export function KeyboardAV({ customComponent: Custom, ...rest }: KeyboardAVProps) {
  if (Custom && Platform.OS !== 'ios') return <Custom {...rest} />;
  return <KeyboardAvoidingView behavior="padding" style={fill} {...rest} />;
}
