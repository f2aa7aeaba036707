import { useNavigation } from '@react-navigation/native';
import Phone from '@tabler/icons/outline/phone.svg';
import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

import { insurerOf } from '../answers';
import { BookingSummary } from '../BookingSummary';
import type { BookingItems, SharedData } from '../types';
import { HotlineButton } from './HotlineButton';

type Props = { formData: BookingItems; sharedData: SharedData };

/** Whom to call for a letter of authorisation, and what to tell them. */
export function RenderItem__HowToGetLOA({ formData, sharedData }: Props) {
  const navigation = useNavigation();
  const { name, contactnumbers: mobileList } = insurerOf(formData, sharedData) ?? {};
  return (
    <View style={styles.guide}>
      <Headings heading={Language.get('txt443')} />
      {mobileList?.length ? (
        <HotlineButton insurer={name} onPress={() => navigation.navigate('Modal__MobileList', { mobileList })} />
      ) : (
        <View style={styles.row}>
          <Phone aria-hidden width={24} height={24} color={Theme.Colors.brand.crimson} />
          <Text xClass="flexShrink">{Language.get('txt863', { strings: [name] })}</Text>
        </View>
      )}
      <BookingSummary
        {...{ formData, sharedData }}
        request={{ forSubmission: true }}
        title={Language.get('txt896__stringOnly', { strings: [name || formData.healthCard.value || ''] })}
      />
    </View>
  );
}

const styles = StyleSheet.create({ guide: { gap: 15 }, row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
