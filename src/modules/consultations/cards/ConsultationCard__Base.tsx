import { StyleSheet, useWindowDimensions } from 'react-native';

import type { TouchableProps } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';

/** A compact card leaves a quarter of a phone's screen free, so that the edge of the next card is visible. */
const compactWidthRatio = 0.75;
const maxPhoneWidth = 490;
const horizontalMargins = 40;

export function ConsultationCard__Base({ isCompact, style, ...panelProps }: TouchableProps & { isCompact?: boolean }) {
  const { width: windowWidth } = useWindowDimensions();
  const fullWidthStyle = { width: windowWidth - horizontalMargins };
  const isPhone = windowWidth <= maxPhoneWidth;
  const compactWidthStyle = isPhone ? { width: compactWidthRatio * windowWidth } : styles.flexibleWidth;
  const sizeStyle = isCompact ? [styles.compact, compactWidthStyle] : fullWidthStyle;
  return <ShadowPanel {...panelProps} style={[styles.card, sizeStyle, style]} />;
}

const styles = StyleSheet.create({
  card: { minWidth: 245, minHeight: 220, padding: 16, borderRadius: 8, gap: 8 },
  compact: { paddingHorizontal: 8, minHeight: 245 },
  flexibleWidth: { flex: 1 },
});
