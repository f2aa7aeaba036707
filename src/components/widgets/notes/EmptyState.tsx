import { type ComponentType, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';

export type EmptyStateProps = {
  /** A drawing that needs no props; it fills the place it gets. */
  icon: ComponentType;
  textContent?: ReactNode;
  /** "centered" keeps drawing and message together; else they meet in the middle of the room they have. */
  type?: 'centered' | 'default';
  contentStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
  /** The drawing's side in points, in the centred layout. */
  fixedIconSize?: number;
  children?: ReactNode;
};

/** What a list or page shows when it has nothing to show. */
export function EmptyState(props: EmptyStateProps) {
  const { icon: Icon, textContent, type, contentStyle, iconStyle, fixedIconSize, children } = props;
  const isCentered = type === 'centered';
  const size = isCentered && (fixedIconSize ? { width: fixedIconSize, height: fixedIconSize } : styles.large);

  const drawing = (
    <View aria-hidden style={[styles.icon, size, iconStyle]}>
      <Icon />
    </View>
  );
  const message = (
    <>
      <Text xClass={['Paragraph1', 'gray400', 'textCenter']}>{textContent}</Text>
      {isText(children) ? <Text xClass="textCenter">{children}</Text> : children}
    </>
  );
  return (
    <View style={styles.room}>
      <View style={[styles.content, contentStyle]}>
        {isCentered ? drawing : <View style={[styles.half, styles.upper]}>{drawing}</View>}
        <View style={[styles.message, !isCentered && styles.half]}>{message}</View>
      </View>
    </View>
  );
}

/** Most pages add a line with a link, which stands centred like the message. */
const isText = (content: ReactNode) => isValidElement(content) && content.type === Text;

const styles = StyleSheet.create({
  room: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, width: '50%', minWidth: 180, alignItems: 'center', justifyContent: 'center' },
  half: { flex: 1, width: '100%' },
  upper: { alignItems: 'center', justifyContent: 'flex-end' },
  icon: { width: 120, height: 120, alignItems: 'center', justifyContent: 'flex-end' },
  large: { width: 150, height: 150, justifyContent: 'center' },
  message: { paddingTop: 20, gap: 6 },
});
