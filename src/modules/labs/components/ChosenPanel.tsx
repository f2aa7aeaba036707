/*
 * Lays out one entry of the booking as a shadowed row: an icon box on the left, then the title
 * with optional extra content below it.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';

import { Removable, RowIcon } from './parts';

/**
 * `children` appear under the title, inside the same text column.
 */
type Props = { icon: ComponentType<SvgProps>; title?: string; onRemove: () => void; children?: ReactNode };

/** A test or a file that is part of the booking. */
export const ChosenPanel = ({ icon, title, onRemove, children }: Props) => (
  <Removable what={title} onRemove={onRemove}>
    <ShadowPanel style={styles.panel}>
      <View style={styles.icon}>
        <RowIcon drawing={icon} />
      </View>
      <View style={styles.words}>
        <Text xClass="Title3" numberOfLines={2}>
          {title}
        </Text>
        {children}
      </View>
    </ShadowPanel>
  </Removable>
);

/**
 * `flex: 1` gives the text column the width that the 36-point icon box leaves, so a long title
 * wraps and is cut off after two lines.
 */
const styles = StyleSheet.create({
  panel: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 58, padding: 10 },
  icon: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36 },
  words: { flex: 1, gap: 2 },
});
