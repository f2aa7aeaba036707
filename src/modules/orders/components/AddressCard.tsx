import Pin from '@tabler/icons/outline/map-pin.svg';
import Pencil from '@tabler/icons/outline/pencil.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { AddressEntry } from '../addressBook/schemas';

const { black, crimson, primary } = Theme.Colors.brand;

export function AddressCardInitialBody({ invalid, children }: { invalid?: boolean; children?: ReactNode }) {
  return (
    <View style={styles.body}>
      <Pin aria-hidden width={24} height={24} color={invalid ? crimson : black} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

export function AddressDetails({ entry, isDefault }: { entry: AddressEntry; isDefault?: boolean }) {
  const { name, contactperson, mobilenumber = '', address, city } = entry;
  return (
    <>
      <Text xClass="Title1">{name}</Text>
      {isDefault && (
        <View style={styles.badge}>
          <Text xClass={['Label1', 'white']} style={styles.bold}>
            DEFAULT LOCATION
          </Text>
        </View>
      )}
      <Text xClass="Body1">{[contactperson, phoneNumberFormatter(mobilenumber)].filter(Boolean).join(' • ')}</Text>
      <Text xClass="Paragraph1">{[address, city?.name, city?.region].filter(Boolean).join(', ')}</Text>
    </>
  );
}

/** A screen reader also reads `itemName`, to tell apart the links of several cards. */
export function EditLink({ title, itemName, onPress }: { title: string; itemName?: string; onPress: () => void }) {
  return (
    <Touchable aria-label={itemName && `${title}: ${itemName}`} onPress={onPress} style={styles.link}>
      <Pencil aria-hidden width={16} height={16} color={primary} />
      <Text xClass={['Body5', 'linkColor']}>{title}</Text>
    </Touchable>
  );
}

/** Splits the number into groups of `size`, each followed by a space. The last group also gets the remaining digits. */
export function phoneNumberFormatter(text: string, size = 3): string {
  const groupCount = Math.floor(text.length / size);
  const getGroup = (index: number) => {
    const isLast = index === groupCount - 1;
    return text.slice(index * size, isLast ? undefined : (index + 1) * size);
  };
  return Array.from({ length: groupCount }, (_, index) => `${getGroup(index)} `).join('');
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', gap: 10 },
  content: { flex: 1, gap: 5 },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 5,
    backgroundColor: primary,
  },
  bold: { fontWeight: 'bold' },
  link: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 36, marginStart: 34 },
});
