import { useNavigation } from '@react-navigation/native';
import Phone from '@tabler/icons/outline/phone.svg';
import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

import { BookingSummary } from '../BookingSummary';
import { getInsurer } from '../formData';
import type { BookingItems, SharedData } from '../types';
import { HotlineButton } from './HotlineButton';

type Props = { formData: BookingItems; sharedData: SharedData };

/** Shows the insurer's hotline, and the booking details that the patient needs for the call. */
export function RenderItem__HowToGetLOA({ formData, sharedData }: Props) {
  const navigation = useNavigation();
  const { name: insurerName, contactnumbers } = getInsurer(formData, sharedData) ?? {};
  const openPhoneNumbers = () => navigation.navigate('Modal__MobileList', { mobileList: contactnumbers });
  const summaryTitle = Language.get('txt896__stringOnly', {
    strings: [insurerName || formData.healthCard.value || ''],
  });
  return (
    <View style={styles.instructions}>
      <Headings heading={Language.get('txt443')} />
      {contactnumbers?.length ? (
        <HotlineButton insurerName={insurerName} onPress={openPhoneNumbers} />
      ) : (
        <View style={styles.row}>
          <Phone aria-hidden width={24} height={24} color={Theme.Colors.brand.crimson} />
          <Text xClass="flexShrink">{Language.get('txt863', { strings: [insurerName] })}</Text>
        </View>
      )}
      <BookingSummary
        formData={formData}
        sharedData={sharedData}
        title={summaryTitle}
        extraCardData={{ forSubmission: true }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  instructions: { gap: 15 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
