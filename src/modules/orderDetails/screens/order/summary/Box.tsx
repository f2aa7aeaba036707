import ChevronDown from '@tabler/icons/outline/chevron-down.svg';
import ChevronUp from '@tabler/icons/outline/chevron-up.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export const Box = ({ children }: { children: ReactNode }) => (
  <View style={[styles.frame, styles.inner]}>{children}</View>
);

type Props = { title: string; summary: string; isOpen?: boolean; onToggle?: () => void; children?: ReactNode };

/** One line while it is folded, its children while it is open. Without `onToggle` it stays folded. */
export function FoldingBox({ title, summary, isOpen, onToggle, children }: Props) {
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <View style={styles.frame}>
      <Touchable aria-expanded={onToggle && !!isOpen} onPress={onToggle} style={styles.head}>
        <View style={styles.words}>
          <Text xClass="Title3">{title}</Text>
          {!isOpen && <Text xClass={['Body3', 'gray600']}>{summary}</Text>}
        </View>
        {onToggle && <Chevron aria-hidden width={22} height={22} color={gray600} />}
      </Touchable>
      {isOpen && <View style={[styles.inner, styles.content]}>{children}</View>}
    </View>
  );
}

const { gray100, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  frame: { borderWidth: 1, borderColor: gray100, borderRadius: 10 },
  inner: { padding: 15, gap: 12 },
  content: { paddingTop: 0 },
  head: { flexDirection: 'row', alignItems: 'center', padding: 15 },
  words: { flex: 1, gap: 4 },
});
