import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CheckCircleIcon } from '@/components/icons/CheckCircleIcon';
import { Theme } from '@/components/theme/Theme';

type Props = {
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  role?: 'radio' | 'checkbox';
  hasCheckMark?: boolean;
  /**
   * A link at the bottom of the card. The link is outside the pressable area, because screen readers don't find a link
   * within a radio button.
   */
  link?: ReactNode;
  children: ReactNode;
};

/** A row of the item selector, with a border that shows whether the row is selected. */
export function ChoiceCard(props: Props) {
  const { selected: isSelected, role = 'radio', hasCheckMark = true, link, children, ...touchableProps } = props;
  return (
    <View style={[styles.card, isSelected && styles.selectedCard]}>
      <Touchable
        role={role}
        aria-checked={isSelected}
        {...touchableProps}
        style={[styles.content, hasCheckMark && styles.contentBesideCheckMark]}
      >
        {children}
      </Touchable>
      {link && <View style={styles.link}>{link}</View>}
      {isSelected && hasCheckMark && (
        <CheckCircleIcon width={36} height={36} color={primary} style={styles.checkMark} />
      )}
    </View>
  );
}

const { primary, gray100, white } = Theme.Colors.brand;

const styles = StyleSheet.create({
  card: { marginBottom: 10, borderWidth: 1, borderRadius: 10, borderColor: gray100, backgroundColor: white },
  selectedCard: { borderColor: primary },
  content: { gap: 5, padding: 15 },
  contentBesideCheckMark: { paddingEnd: 44 },
  link: { alignItems: 'flex-start', marginTop: -10, paddingHorizontal: 15, paddingBottom: 5 },
  checkMark: { position: 'absolute', top: 6, right: 6, pointerEvents: 'none' },
});
