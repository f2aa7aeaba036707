import Arrow from '@tabler/icons/outline/arrow-up-right.svg';
import Chevron from '@tabler/icons/outline/chevron-right.svg';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

/** Marks a card as one that leads further. */
export const CornerArrow = ({ color, backgroundColor }: { color: string; backgroundColor: string }) => (
  <View aria-hidden style={[styles.circle, styles.corner, { backgroundColor }]}>
    <Arrow width={16} height={16} color={color} />
  </View>
);

type Colors = { ground: string; text: string };
type HalfProps = {
  picture: ReactNode;
  title: string;
  /** Nothing while there is nothing to say yet. */
  label?: string;
  isWaiting: boolean;
  /** Whether what it says may have changed since. */
  isOld?: boolean;
  colors: Colors;
  onPress: () => void;
  children: ReactNode;
};

/** One of two cards side by side. Its children are the status line. */
export function HalfCard({ picture, title, label, isWaiting, isOld, colors, onPress, children }: HalfProps) {
  const { ground, text: color } = colors;
  const notLoaded = (
    <Text xClass="Body5" style={{ color }}>
      Could not be loaded
    </Text>
  );
  return (
    <Touchable onPress={onPress} style={[styles.half, { backgroundColor: ground }]}>
      <CornerArrow color={color} backgroundColor="white" />
      {picture}
      {/* Half the width of a small phone holds "Consultations" no larger. */}
      <Text xClass="Title3" allowFontScaling={false} style={[styles.title, { color }]}>
        {title}
      </Text>
      <Text xClass="Label1" style={[styles.label, { color }]}>
        {label}
      </Text>
      <View style={styles.status}>
        {label ? children : isWaiting ? <ActivityIndicator showLogo={false} size={18} color={color} /> : notLoaded}
      </View>
      {label && isOld && (
        <Text xClass="Label1" style={{ color }}>
          May not be up to date
        </Text>
      )}
    </Touchable>
  );
}

type RowProps = {
  picture: ComponentType<SvgProps>;
  title: string;
  colors: Colors;
  onPress: () => void;
  children?: ReactNode;
};

export const RowCard = ({ picture: Picture, title, colors: { ground, text: color }, onPress, children }: RowProps) => (
  <Touchable onPress={onPress} style={[styles.row, { backgroundColor: ground }]}>
    <Picture aria-hidden width={32} height={32} />
    <Text xClass={['Title3', 'flex']} style={{ color }}>
      {title}
    </Text>
    {children}
    <View aria-hidden style={styles.circle}>
      <Chevron width={16} height={16} color={color} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  circle: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  corner: { position: 'absolute', top: 8, right: 8 },
  half: { flex: 1, padding: 14, borderRadius: 16 },
  title: { flexGrow: 1, marginVertical: 8 },
  label: { minHeight: 15 },
  status: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14, borderRadius: 16 },
});
