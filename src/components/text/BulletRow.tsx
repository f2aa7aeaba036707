/*
 * Lays out a bullet point as a row, with a dot in a fixed square and the content in the remaining
 * width, so wrapped lines stay clear of the dot.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';

type Props = {
  fullWidth?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  bulletContainerStyle?: StyleProp<ViewStyle>;
  bulletColor?: string;
  children: ReactNode;
};

export function BulletRow({ fullWidth, bulletColor = Theme.Colors.brand.dark, children, ...props }: Props) {
  // `containerStyle` comes after the computed width, so a `width` in it overrides both 80% and
  // 100%.
  return (
    <View style={[styles.row, { width: fullWidth ? '100%' : '80%' }, props.containerStyle]}>
      <View style={[styles.bullet, props.bulletContainerStyle]}>
        <View style={[styles.dot, { backgroundColor: bulletColor }]} />
      </View>
      <View style={styles.content}>{children}</View>
    </View>
  );
}

/**
 * The dot is 5 wide with half of that as radius, which makes it a circle.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  bullet: { height: 25, aspectRatio: 1, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 5, height: 5, borderRadius: 2.5 },
  content: { flex: 1, marginRight: 5 },
});
