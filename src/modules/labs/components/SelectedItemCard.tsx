/*
 * Lays out a selected item as a shadowed row with an icon, a title and optional content below, and
 * puts a remove button on its corner. The title also names the item in the button's accessibility
 * label.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';

import { RemovableCard, RowIcon } from './parts';

/**
 * Without a `title`, the remove button is announced without an item name.
 */
type Props = { icon: ComponentType<SvgProps>; title?: string; onRemove: () => void; children?: ReactNode };

/** A test or an uploaded file that the patient has added to the booking. */
export const SelectedItemCard = ({ icon, title, onRemove, children }: Props) => (
  <RemovableCard contentName={title} onRemove={onRemove}>
    <ShadowPanel style={styles.panel}>
      <View style={styles.icon}>
        <RowIcon icon={icon} />
      </View>
      <View style={styles.texts}>
        <Text xClass="Title3" numberOfLines={2}>
          {title}
        </Text>
        {children}
      </View>
    </ShadowPanel>
  </RemovableCard>
);

/**
 * The icon box and the padding add up to 36 + 2 × 10 = 56 points, so `minHeight` decides the
 * height of a row with a short title.
 */
const styles = StyleSheet.create({
  panel: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 58, padding: 10 },
  icon: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36 },
  texts: { flex: 1, gap: 2 },
});
