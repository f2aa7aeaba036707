import Clock from 'fluentui-emoji/icons/flat/alarm-clock.svg';
import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import Coin from 'fluentui-emoji/icons/flat/coin.svg';
import CreditCard from 'fluentui-emoji/icons/flat/credit-card.svg';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Card from 'fluentui-emoji/icons/flat/identification-card.svg';
import Laptop from 'fluentui-emoji/icons/flat/laptop.svg';
import Lock from 'fluentui-emoji/icons/flat/locked-with-key.svg';
import Glass from 'fluentui-emoji/icons/flat/magnifying-glass-tilted-left.svg';
import Memo from 'fluentui-emoji/icons/flat/memo.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Letter from 'fluentui-emoji/icons/flat/page-facing-up.svg';
import Calendar from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import Receiver from 'fluentui-emoji/icons/flat/telephone-receiver.svg';
import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { openTab } from '@/core/navigation/openTab';
import { DirectoryScreenNames, TabScreenNames } from '@/core/screenNames';
import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

const BookingCarousel: GuidePage[] = [
  { icon: [Stethoscope, Glass], title: Language.get('txt560'), subtitle: Language.get('txt561') },
  { icon: [Calendar, Clock], title: Language.get('txt562') },
  { icon: [Memo, Card], title: Language.get('txt563'), subtitle: Language.get('txt564') },
  { icon: [Phone, Lock], title: Language.get('txt565') },
  { icon: [CreditCard, Coin], title: Language.get('txt566'), subtitle: Language.get('txt567') },
];

/** What the patient tells the insurer on the phone. */
const informationForInsurer = (
  <View role="list">
    {(['txt601', 'txt602', 'txt603', 'txt604'] as const).map((textId) => (
      <View key={textId} role="listitem" style={{ flexDirection: 'row', gap: 5 }}>
        <Text aria-hidden xClass="Paragraph1">
          •
        </Text>
        <Text xClass={['Paragraph1', 'flexShrink']}>{Language.get(textId)}</Text>
      </View>
    ))}
  </View>
);

const HealthCardCarousel: GuidePage[] = [
  { icon: [Stethoscope, Calendar], title: Language.get('txt607') },
  { icon: [Receiver, Card], title: Language.get('txt592') },
  { icon: [Clipboard, Memo], title: Language.get('txt594'), children: informationForInsurer },
  { icon: [Laptop, Letter], title: Language.get('txt605') },
  { icon: [Hospital, Letter], title: Language.get('txt606') },
];

const openFindADoctor = () => void openTab(TabScreenNames.Doctors, { screen: DirectoryScreenNames.FindADoctor });

/** The guide that explains how to book a doctor. After the last page, the doctor search opens. */
export const BookingInstructions: GuideSettingsFactory<'Booking/Instructions'> = () => ({
  defaultData: { title: Language.get('txt559'), data: BookingCarousel },
  showSkipButton: true,
  onNavigateFinish: openFindADoctor,
});

export const HealthCardInstructions: GuideSettingsFactory<'HealthCard/Instructions'> = () => ({
  defaultData: { title: 'How to Use Health Card for Consultations', data: HealthCardCarousel },
  showSkipButton: true,
  onNavigateFinish: openFindADoctor,
});
