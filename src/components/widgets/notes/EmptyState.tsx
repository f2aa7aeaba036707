import { type ComponentType, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';

export type EmptyStateProps = {
  /** A drawing that fills its parent. Gets no props. */
  icon: ComponentType;
  textContent?: ReactNode;
  /**
   * "centered" centres the icon and the message together. Otherwise, the icon fills the upper half of the available
   * space, and the message the lower half.
   */
  type?: 'centered' | 'default';
  contentStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
  /** Width and height of the icon in points. Only has an effect with the type "centered". */
  fixedIconSize?: number;
  children?: ReactNode;
};

/** Replaces the content of a list or page that has nothing to show. */
export function EmptyState(props: EmptyStateProps) {
  const { icon: Icon, textContent, type, contentStyle, iconStyle, fixedIconSize, children } = props;
  const message = (
    <>
      <Text xClass={['Paragraph1', 'gray400', 'textCenter']}>{textContent}</Text>
      {isTextElement(children) ? <Text xClass="textCenter">{children}</Text> : children}
    </>
  );
  const centeredIconSize = fixedIconSize ? { width: fixedIconSize, height: fixedIconSize } : styles.largeIcon;
  const centeredContent = (
    <>
      <View aria-hidden style={[styles.icon, centeredIconSize, iconStyle]}>
        <Icon />
      </View>
      <View style={styles.message}>{message}</View>
    </>
  );
  const contentInHalves = (
    <>
      <View style={[styles.half, styles.upperHalf]}>
        <View aria-hidden style={[styles.icon, iconStyle]}>
          <Icon />
        </View>
      </View>
      <View style={[styles.message, styles.half]}>{message}</View>
    </>
  );
  return (
    <View style={styles.container}>
      <View style={[styles.content, contentStyle]}>{type === 'centered' ? centeredContent : contentInHalves}</View>
    </View>
  );
}

const isTextElement = (node: ReactNode) => isValidElement(node) && node.type === Text;

const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, width: '50%', minWidth: 180, alignItems: 'center', justifyContent: 'center' },
  half: { flex: 1, width: '100%' },
  upperHalf: { alignItems: 'center', justifyContent: 'flex-end' },
  icon: { width: 120, height: 120, alignItems: 'center', justifyContent: 'flex-end' },
  largeIcon: { width: 150, height: 150, justifyContent: 'center' },
  message: { paddingTop: 20, gap: 6 },
});
