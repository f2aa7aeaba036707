import { StyleSheet, useWindowDimensions } from 'react-native';

import type { TouchableProps } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';

/** The frame of a card in a list; a compact one lets the next one of its row peep in. */
export function ConsultationCard__Base({ isCompact, style, ...rest }: TouchableProps & { isCompact?: boolean }) {
  const { width } = useWindowDimensions();
  const size = isCompact
    ? [styles.compact, width <= 490 ? { width: 0.75 * width } : styles.fill]
    : { width: width - 40 };
  return <ShadowPanel {...rest} style={[styles.card, size, style]} />;
}

const styles = StyleSheet.create({
  card: { minWidth: 245, minHeight: 220, padding: 16, borderRadius: 8, gap: 8 },
  compact: { paddingHorizontal: 8, minHeight: 245 },
  fill: { flex: 1 },
});
