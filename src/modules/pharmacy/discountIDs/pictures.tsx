import AddressBook from '@tabler/icons/outline/address-book.svg';
import CalendarX from '@tabler/icons/outline/calendar-x.svg';
import CreditCard from '@tabler/icons/outline/credit-card.svg';
import Id from '@tabler/icons/outline/id.svg';
import Moon from '@tabler/icons/outline/moon.svg';
import Notebook from '@tabler/icons/outline/notes.svg';
import Sun from '@tabler/icons/outline/sun-high.svg';
import type { FC } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

const { primary, crimson, gray50, gray400, gray900 } = Theme.Colors.brand;

const slotIcon = (Drawing: FC<SvgProps>) => () => (
  <Drawing aria-hidden width="100%" height="100%" color={primary} strokeWidth={0.9} />
);

export const Icon_IDFront = slotIcon(Id);
export const Icon_IDBack = slotIcon(CreditCard);
export const Icon_BookletInfo = slotIcon(AddressBook);
export const Icon_BookletPage = slotIcon(Notebook);

/** The card is drawn once for each of its `shifts`. */
const faults = [
  { label: 'Expired', ground: gray50, opacity: 1, shifts: [0], Badge: CalendarX },
  { label: 'Blurry', ground: gray50, opacity: 0.25, shifts: [-3, -1, 1, 3] },
  { label: 'With Glare', ground: '#FFF8DC', opacity: 0.3, shifts: [0], Badge: Sun },
  { label: 'Dark', ground: gray900, opacity: 0.7, shifts: [0], Badge: Moon },
];

/** The photos that the pharmacy can't accept. */
export const PhotoGuidelines = () => (
  <View style={styles.row}>
    {faults.map(({ label, ground, opacity, shifts, Badge }) => (
      <View key={label} style={styles.tile}>
        <View aria-hidden style={[styles.photo, { backgroundColor: ground }]}>
          {shifts.map((shift) => (
            <View key={shift} style={[styles.card, { opacity, left: 6 + shift, top: 6 + shift / 2 }]}>
              <Id width={52} height={52} color={gray400} strokeWidth={1.1} />
            </View>
          ))}
          {Badge && (
            <View style={styles.badge}>
              <Badge width={16} height={16} color={crimson} />
            </View>
          )}
        </View>
        <Text xClass={['Body3', 'gray400', 'textCenter']}>{label}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  tile: { flex: 1, minWidth: 64, maxWidth: 86, alignItems: 'center', gap: 4 },
  photo: { width: 64, height: 64, borderRadius: 10 },
  card: { position: 'absolute' },
  badge: { position: 'absolute', right: 3, bottom: 3, padding: 3, borderRadius: 11, backgroundColor: 'white' },
});
