/*
 * Draws the bordered boxes of the order summary, one plain and one with a header that opens and
 * closes it. The collapsible box keeps no state, so its parent has to pass `isOpen` and change it
 * in `onToggle`.
 */
import ChevronDown from '@tabler/icons/outline/chevron-down.svg';
import ChevronUp from '@tabler/icons/outline/chevron-up.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export const Box = ({ children }: { children: ReactNode }) => (
  <View style={[styles.box, styles.content]}>{children}</View>
);

type Props = { title: string; summary: string; isOpen?: boolean; onToggle?: () => void; children?: ReactNode };

/**
 * Without `onToggle` the box is a static header with neither chevron nor expanded state. The
 * children are mounted only while the box is open, so their local state is lost when it closes.
 */
export function CollapsibleBox({ title, summary, isOpen, onToggle, children }: Props) {
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <View style={styles.box}>
      <Touchable aria-expanded={onToggle && !!isOpen} onPress={onToggle} style={styles.header}>
        <View style={styles.headerTexts}>
          <Text xClass="Title3">{title}</Text>
          {!isOpen && <Text xClass={['Body3', 'gray600']}>{summary}</Text>}
        </View>
        {onToggle && <Chevron aria-hidden width={22} height={22} color={gray600} />}
      </Touchable>
      {isOpen && <View style={[styles.content, styles.contentBelowHeader]}>{children}</View>}
    </View>
  );
}

/**
 * `StyleSheet.create` below reads these colors immediately, so they must be defined before it.
 */
const { gray100, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: gray100, borderRadius: 10 },
  content: { padding: 15, gap: 12 },
  contentBelowHeader: { paddingTop: 0 },
  header: { flexDirection: 'row', alignItems: 'center', padding: 15 },
  headerTexts: { flex: 1, gap: 4 },
});
