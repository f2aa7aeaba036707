import type { ComponentType } from 'react';
import { KeyboardAvoidingView, Platform, View, type ViewProps } from 'react-native';

type KeyboardAVProps = ViewProps & {
  /** Stands in its place on Android. */
  customComponent?: ComponentType<ViewProps>;
};

const fill = { flex: 1 };

/** Keeps its content clear of the keyboard; Android moves the window by itself. */
export function KeyboardAV({ customComponent: Custom, ...rest }: KeyboardAVProps) {
  if (Platform.OS === 'ios') return <KeyboardAvoidingView behavior="padding" style={fill} {...rest} />;
  return Custom ? <Custom {...rest} /> : <View style={fill} {...rest} />;
}
