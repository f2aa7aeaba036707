import ArrowIcon from '@tabler/icons/outline/arrow-up-right.svg';
import ChevronIcon from '@tabler/icons/outline/chevron-right.svg';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

export const CornerArrow = ({ color, backgroundColor }: { color: string; backgroundColor: string }) => (
  <View aria-hidden style={[styles.circle, styles.corner, { backgroundColor }]}>
    <ArrowIcon width={16} height={16} color={color} />
  </View>
);

type CardColors = { background: string; text: string };

type HalfCardProps = {
  picture: ReactNode;
  title: string;
  /** Until the card's data has loaded, the label is missing and the children are hidden. */
  label?: string;
  isLoading: boolean;
  isOutdated?: boolean;
  colors: CardColors;
  onPress: () => void;
  children: ReactNode;
};

export function HalfCard(props: HalfCardProps) {
  const { picture, title, label, isLoading, isOutdated, colors, onPress, children } = props;
  const { background: backgroundColor, text: textColor } = colors;

  function renderStatus() {
    if (label) return children;
    if (isLoading) return <ActivityIndicator showLogo={false} size={18} color={textColor} />;
    return (
      <Text xClass="Body5" style={{ color: textColor }}>
        Could not be loaded
      </Text>
    );
  }

  return (
    <Touchable onPress={onPress} style={[styles.halfCard, { backgroundColor }]}>
      <CornerArrow color={textColor} backgroundColor="white" />
      {picture}
      {/* In a larger font, the word "Consultations" wouldn't fit on a small phone. */}
      <Text xClass="Title3" allowFontScaling={false} style={[styles.title, { color: textColor }]}>
        {title}
      </Text>
      <Text xClass="Label1" style={[styles.label, { color: textColor }]}>
        {label}
      </Text>
      <View style={styles.status}>{renderStatus()}</View>
      {label && isOutdated && (
        <Text xClass="Label1" style={{ color: textColor }}>
          May not be up to date
        </Text>
      )}
    </Touchable>
  );
}

type RowCardProps = {
  picture: ComponentType<SvgProps>;
  title: string;
  colors: CardColors;
  onPress: () => void;
  children?: ReactNode;
};

export const RowCard = ({ picture: Picture, title, colors, onPress, children }: RowCardProps) => (
  <Touchable onPress={onPress} style={[styles.rowCard, { backgroundColor: colors.background }]}>
    <Picture aria-hidden width={32} height={32} />
    <Text xClass={['Title3', 'flex']} style={{ color: colors.text }}>
      {title}
    </Text>
    {children}
    <View aria-hidden style={styles.circle}>
      <ChevronIcon width={16} height={16} color={colors.text} />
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
  halfCard: { flex: 1, padding: 14, borderRadius: 16 },
  title: { flexGrow: 1, marginVertical: 8 },
  label: { minHeight: 15 },
  status: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 2 },
  rowCard: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14, borderRadius: 16 },
});
