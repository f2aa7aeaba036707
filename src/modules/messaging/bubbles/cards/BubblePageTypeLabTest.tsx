/*
 * Shows a shared lab request as a file card and, for the partner laboratory, adds a pressable
 * coupon area for booking the test. Whether the lab booking already has an order id decides both
 * the button's colour and the target of a press: the existing booking or a new one. The feature
 * flag selects the caption and the closing text here, while the press handler doesn't depend on
 * it.
 */
import Hand from 'fluentui-emoji/icons/flat/backhand-index-pointing-up-medium.svg';

import { Text } from '@/components/text/StyledText';
import { Pulser } from '@/components/widgets/motion/Pulser';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useLabBooking } from '@/modules/files/ordering/labBooking';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { variroPartner } from '@/modules/orders/partners/constants';
import { partnerImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { FileThumbnail } from '../files/FileThumbnail';
import { ButtonLikeLabel, CouponArea, useSharedFile } from './parts';

const expressOffer =
  'Book a lab test to enjoy priority access to our Zephrun Express Lane. Skip the line with in-app payments and reduced wait times.';

/**
 * A message with a lab request. If the lab request is for the partner laboratory, the patient can book the test from
 * this message.
 */
export function BubblePageTypeLabTest(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  const isExpressEnabled = useFeatureFlagSelector((flags) => flags.app_vxhpexpress);
  const { title: expressTitle, buttonText, orderid } = useLabBooking(file);
  const { bookLabTest, openLabBooking } = useOrderFlows();
  const fileCard = <FileThumbnail {...file} tokenDetails={tokenDetails} />;
  // Both conditions must hold. A file with the partner's code but an empty `endorsementid` gets
  // the plain card without a coupon.
  const isForPartnerLab = Boolean(file.endorsementid) && file.partnercode === variroPartner;
  if (!isForPartnerLab) {
    return (
      <DefaultBubble {...props} text="Sent a Lab Request">
        {fileCard}
      </DefaultBubble>
    );
  }

  const discountTitle = Language.get('txt257');
  const discountText = Language.get('txt236');
  const openBooking = () => {
    // The `orderid` from `useLabBooking` is written after the spread, so it replaces the file's
    // own value. Without an order, 'chat' reaches the booking form as its `__analyticsSource`.
    if (orderid) openLabBooking({ ...file, orderid });
    else bookLabTest(file, 'chat');
  };
  return (
    <DefaultBubble {...props}>
      {fileCard}
      <CouponArea
        image={partnerImages.variro}
        caption={isExpressEnabled ? expressTitle : discountTitle}
        onPress={openBooking}
      >
        <Pulser>
          <ButtonLikeLabel xClass={orderid ? 'btn007green' : 'btn007crimson'}>{buttonText}</ButtonLikeLabel>
        </Pulser>
        <Hand aria-hidden width={76} height={44} />
      </CouponArea>
      <Text xClass="Paragraph1">{isExpressEnabled ? expressOffer : discountText}</Text>
    </DefaultBubble>
  );
}
