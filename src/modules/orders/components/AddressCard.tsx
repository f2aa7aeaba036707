import Pin from '@tabler/icons/outline/map-pin.svg';
import Pencil from '@tabler/icons/outline/pencil.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { AddressEntry } from '../addressBook/replies';

const { black, crimson, primary } = Theme.Colors.brand;

export function AddressCardInitialBody({ invalid, children }: { invalid?: boolean; children?: ReactNode }) {
  return (
    <View style={styles.body}>
      <Pin aria-hidden width={24} height={24} color={invalid ? crimson : black} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

/** What a card says of a saved place. */
export function AddressLines({ entry, isDefault }: { entry: AddressEntry; isDefault?: boolean }) {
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

/** `of` tells a screen reader one card's link from the next. */
export function EditLink({ title, of, onPress }: { title: string; of?: string; onPress: () => void }) {
  return (
    <Touchable aria-label={of && `${title}: ${of}`} onPress={onPress} style={styles.link}>
      <Pencil aria-hidden width={16} height={16} color={primary} />
      <Text xClass={['Body5', 'linkColor']}>{title}</Text>
    </Touchable>
  );
}

/** In groups, each followed by a blank; the last one takes what is left over. */
export function phoneNumberFormatter(text: string, size = 3): string {
  const count = Math.floor(text.length / size);
  const group = (index: number) => text.slice(index * size, index === count - 1 ? undefined : (index + 1) * size);
  return Array.from({ length: count }, (_, index) => `${group(index)} `).join('');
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
