import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import Truck from 'fluentui-emoji/icons/flat/delivery-truck.svg';
import Card from 'fluentui-emoji/icons/flat/identification-card.svg';
import Label from 'fluentui-emoji/icons/flat/label.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Paperclip from 'fluentui-emoji/icons/flat/paperclip.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import Pin from 'fluentui-emoji/icons/flat/round-pushpin.svg';
import Balloon from 'fluentui-emoji/icons/flat/speech-balloon.svg';
import Receiver from 'fluentui-emoji/icons/flat/telephone-receiver.svg';

import { Text } from '@/components/text/StyledText';
import { FormNote } from '@/components/widgets/notes/FormNote';
import type { GuidePage, GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { Language } from '@/texts/Language';

import { pharmacyFinish } from './pharmacyFinish';

const couponRedemptionPages: GuidePage[] = [
  { icon: [Clipboard, Paperclip], title: 'Attach Prescriptions', subtitle: Language.get('txt362') },
  {
    icon: [Card, Label],
    title: 'Avail your discounts',
    subtitle: 'Attach your Senior Citizen / PWD ID  / for  added discount',
  },
  { icon: [Truck, Pin], title: 'Set Delivery Details', subtitle: 'Provide your complete delivery address' },
  {
    icon: [Phone, Balloon],
    title: 'Wait for Confirmation Message',
    subtitle: 'Expect a confirmation mesage from our VX Pharmacy representative.',
  },
];

const orderPharmacyPages: GuidePage[] = [
  { icon: [Clipboard, Pill], title: Language.get('txt361'), subtitle: Language.get('txt362') },
  { icon: [Truck, Pin], title: Language.get('txt363') },
  { icon: [Phone, Receiver], title: Language.get('txt370') },
];

const SaxendaNotice = () => (
  <FormNote>
    <Text xClass={['Paragraph2', 'mustard', 'textCenter']}>
      Available for delivery in <Text xClass={['Paragraph2', 'mustard', 'bold']}>NCR only</Text>
    </Text>
  </FormNote>
);

/** Explains how to order a medicine with a coupon. */
export const CouponRedemption: GuideSettingsFactory<'Coupons/RedemptionInstruction'> = (screen) => ({
  defaultData: { title: 'How to Claim Sample from Tessaline', data: couponRedemptionPages },
  showSkipButton: true,
  middleComponent: () => screen.params.isSaxenda && <SaxendaNotice />,
  onNavigateFinish: () => pharmacyFinish(screen),
});

export const OrderPharmacy: GuideSettingsFactory<'Order/Pharmacy'> = (screen) => ({
  defaultData: { title: Language.get('txt347'), data: orderPharmacyPages },
  showSkipButton: true,
  onNavigateFinish: () => pharmacyFinish(screen),
});
