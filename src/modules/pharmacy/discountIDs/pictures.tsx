import AddressBook from '@tabler/icons/outline/address-book.svg';
import CalendarX from '@tabler/icons/outline/calendar-x.svg';
import CreditCard from '@tabler/icons/outline/credit-card.svg';
import IDCard from '@tabler/icons/outline/id.svg';
import Moon from '@tabler/icons/outline/moon.svg';
import Notebook from '@tabler/icons/outline/notes.svg';
import Sun from '@tabler/icons/outline/sun-high.svg';
import type { FC } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

const { primary, crimson, gray50, gray400, gray900 } = Theme.Colors.brand;

const createIcon = (Icon: FC<SvgProps>) => () => (
  <Icon aria-hidden width="100%" height="100%" color={primary} strokeWidth={0.9} />
);

export const Icon_IDFront = createIcon(IDCard);
export const Icon_IDBack = createIcon(CreditCard);
export const Icon_BookletInfo = createIcon(AddressBook);
export const Icon_BookletPage = createIcon(Notebook);

/** Examples of photos that the pharmacy does not accept. */
const badPhotos = [
  { label: 'Expired', backgroundColor: gray50, opacity: 1, iconOffsets: [0], Badge: CalendarX },
  { label: 'Blurry', backgroundColor: gray50, opacity: 0.25, iconOffsets: [-3, -1, 1, 3] },
  { label: 'With Glare', backgroundColor: '#FFF8DC', opacity: 0.3, iconOffsets: [0], Badge: Sun },
  { label: 'Dark', backgroundColor: gray900, opacity: 0.7, iconOffsets: [0], Badge: Moon },
];

export const PhotoGuidelines = () => (
  <View style={styles.row}>
    {badPhotos.map(({ label, backgroundColor, opacity, iconOffsets, Badge }) => (
      <View key={label} style={styles.tile}>
        <View aria-hidden style={[styles.photo, { backgroundColor }]}>
          {/* Overlapping icons look like one blurry icon. */}
          {iconOffsets.map((offset) => (
            <View key={offset} style={[styles.icon, { opacity, left: 6 + offset, top: 6 + offset / 2 }]}>
              <IDCard width={52} height={52} color={gray400} strokeWidth={1.1} />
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
  icon: { position: 'absolute' },
  badge: { position: 'absolute', right: 3, bottom: 3, padding: 3, borderRadius: 11, backgroundColor: 'white' },
});
