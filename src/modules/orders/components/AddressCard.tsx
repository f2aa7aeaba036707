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

type AddressDetailsProps = { savedAddress: AddressEntry; isDefault?: boolean };

export function AddressDetails({ savedAddress, isDefault }: AddressDetailsProps) {
  const { name, contactperson, mobilenumber = '', address, city } = savedAddress;
  const contactTexts = [contactperson, phoneNumberFormatter(mobilenumber)];
  const addressTexts = [address, city?.name, city?.region];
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
      <Text xClass="Body1">{contactTexts.filter(Boolean).join(' • ')}</Text>
      <Text xClass="Paragraph1">{addressTexts.filter(Boolean).join(', ')}</Text>
    </>
  );
}

/** Screen readers read `itemName` after the title, to distinguish links with the same title. */
export function EditLink({ title, itemName, onPress }: { title: string; itemName?: string; onPress: () => void }) {
  return (
    <Touchable aria-label={itemName && `${title}: ${itemName}`} onPress={onPress} style={styles.link}>
      <Pencil aria-hidden width={16} height={16} color={primary} />
      <Text xClass={['Body5', 'linkColor']}>{title}</Text>
    </Touchable>
  );
}

/**
 * Splits a phone number into groups of digits, with a space after each group. Returns '' if the digits don't fill one
 * group.
 */
export function phoneNumberFormatter(phoneNumber: string, groupSize = 3): string {
  if (phoneNumber.length < groupSize) return '';
  let formattedNumber = '';
  let remainingDigits = phoneNumber;
  // Stop before the last group, which contains all remaining digits and so can be longer.
  while (remainingDigits.length >= 2 * groupSize) {
    formattedNumber += `${remainingDigits.slice(0, groupSize)} `;
    remainingDigits = remainingDigits.slice(groupSize);
  }
  return `${formattedNumber}${remainingDigits} `;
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
