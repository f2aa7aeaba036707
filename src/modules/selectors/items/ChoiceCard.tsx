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
  /** Stands at the card's end, apart from its press: a screen reader finds no button within another. */
  link?: ReactNode;
  children: ReactNode;
};

/** A row of the item selector in a frame that shows whether it is chosen. */
export function ChoiceCard({ selected, role = 'radio', hasCheckMark = true, link, children, ...press }: Props) {
  return (
    <View style={[styles.card, selected && styles.selected]}>
      <Touchable role={role} aria-checked={selected} {...press} style={[styles.body, hasCheckMark && styles.beside]}>
        {children}
      </Touchable>
      {link && <View style={styles.link}>{link}</View>}
      {selected && hasCheckMark && <CheckCircleIcon width={36} height={36} color={primary} style={styles.mark} />}
    </View>
  );
}

const { primary, gray100, white } = Theme.Colors.brand;

const styles = StyleSheet.create({
  card: { marginBottom: 10, borderWidth: 1, borderRadius: 10, borderColor: gray100, backgroundColor: white },
  selected: { borderColor: primary },
  body: { gap: 5, padding: 15 },
  beside: { paddingEnd: 44 },
  link: { alignItems: 'flex-start', marginTop: -10, paddingHorizontal: 15, paddingBottom: 5 },
  mark: { position: 'absolute', top: 6, right: 6, pointerEvents: 'none' },
});
