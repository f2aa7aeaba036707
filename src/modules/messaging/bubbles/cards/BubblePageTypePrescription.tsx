/*
 * Chooses among three presentations of a shared prescription: a plain file card if no coupon is
 * visible, the sensor programme's bubbles if its coupon is present, and otherwise a file card with
 * a sample coupon, a countdown and a status text. Each component derives the file again from the
 * same message through `useSharedFile`, so they pass on only the bubble props. For samples, one
 * status combined from all coupons drives the label, the countdown's hiding and the text, which
 * keeps the three consistent.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Pulser } from '@/components/widgets/motion/Pulser';
import { withNonBreakingSpaces } from '@/core/text';
import { getFinalIcon } from '@/modules/files/card/FileCard__CouponGroup';
import { paramsPayload } from '@/modules/files/card/paramsPayload';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { getTitleHeader } from '@/modules/files/titles';
import { formatTargetDate } from '@/modules/orders/helpers';
import { defaultPharmacies } from '@/modules/orders/partners/constants';
import { sensorProgramColors } from '@/modules/programs/components/ButtonDudeze';
import { SaxendaButton } from '@/modules/wallet/components/SaxendaButton';
import {
  hasAvailableDefaultRedeemables,
  hasAvailableRedeemables,
  hasVisibleRedeemables,
  makeRedeemableText,
  type ProgrammeCoupon,
  RedeemableStatus,
  setCouponExpiryDate,
} from '@/modules/wallet/programmeCoupons';
import { hasFSLE, hasSaxenda, isFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { CountdownTimer } from '../../components/CountdownTimer';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { FileThumbnail } from '../files/FileThumbnail';
import { ButtonLikeLabel, CouponArea, useSharedFile } from './parts';
import { SensorPicture } from './SensorPicture';

const programmeBlue = '#334C6E';
/**
 * Spread after `{...file}` in the bubbles below, so these values win over fields of the same name
 * in the file.
 */
const blueIconProps = { specialFillColor: programmeBlue, iconColor: 'white' };
const blueTextProps = { style: { color: programmeBlue } };

/** A message with a prescription. If the prescription has coupons, the message contains a button for using them. */
export function BubblePageTypePrescription(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  // For example, a prescription whose only coupon has the status "archived" gets just the file
  // card.
  if (!hasVisibleRedeemables(file.coupons)) {
    return (
      <DefaultBubble {...props} text="Sent a Prescription">
        <FileThumbnail {...file} tokenDetails={tokenDetails} />
      </DefaultBubble>
    );
  }
  // The sensor programme takes precedence: if `hasFSLE` is true, the sample coupon area and its
  // countdown aren't rendered, whatever other coupons the prescription has.
  return hasFSLE(file.coupons) ? <BubbleFSLECoupon {...props} /> : <BubblePTPrescriptionCoupons {...props} />;
}

type CouponsStatus = 'claimed' | 'claimable' | 'expired';

/**
 * An empty list gives false, because `some` finds no match in it.
 */
const hasUsedUpCoupon = (coupons: ProgrammeCoupon[]): boolean =>
  coupons.some(({ status }) => status === RedeemableStatus.availed_max || status === RedeemableStatus.redeemed);

/**
 * Combines the status of all coupons of a prescription. As soon as one coupon is used up, all of them count as claimed.
 */
function getCouponsStatus(coupons: ProgrammeCoupon[]): CouponsStatus {
  if (hasUsedUpCoupon(coupons)) return 'claimed';
  // Has to come before the check for partly used coupons. Otherwise a prescription with a coupon
  // that is still available would count as claimed as soon as another one had been used in part.
  if (hasAvailableDefaultRedeemables(coupons)) return 'claimable';
  // Expired coupons also count as claimed if the patient has used one of them in part.
  const hasPartlyUsedCoupon = coupons.some(({ status }) => status === RedeemableStatus.availed);
  // For example, a single coupon with the status "availed" that was issued 20 days ago gives
  // 'claimed', but one with the status "issued" from 15 days ago gives 'expired'.
  return hasPartlyUsedCoupon ? 'claimed' : 'expired';
}

/**
 * A prescription for a glucose sensor. While the sensor's coupon can be used, an invitation to the sensor programme is
 * shown above the prescription.
 */
function BubbleFSLECoupon(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  const coupons = file.coupons ?? [];
  // An available coupon isn't enough: once another coupon of the prescription is used up, the
  // invitation disappears and only the prescription's bubble remains.
  const canJoinProgramme = hasAvailableRedeemables(coupons) && !hasUsedUpCoupon(coupons);
  return (
    <View style={styles.bubbles}>
      {canJoinProgramme && <FSLECouponInviteBubble {...props} />}
      <DefaultBubble {...props} text="Sent a Prescription">
        <FileThumbnail
          {...file}
          {...blueIconProps}
          tokenDetails={tokenDetails}
          specialDoctorNameProps={blueTextProps}
        />
      </DefaultBubble>
    </View>
  );
}

function FSLECouponInviteBubble(props: BubbleProps) {
  const navigation = useNavigation();
  const { file } = useSharedFile(props.currentMessage);
  const openProgramme = () => {
    const glucoseSensorCoupon = file.coupons?.find(({ programid }) => isFSLE(programid));
    // The programme screen receives the upload id as the coupon's `fileid`, so without an id, or
    // without a sensor coupon, a press does nothing.
    if (!glucoseSensorCoupon || !file.uploadid) return;
    const coupon = { ...glucoseSensorCoupon, fileid: file.uploadid };
    navigation.navigate('Screen__DudezeProgramDetails', { coupon });
  };
  return (
    // The next bubble shows the prescription, and has the same sender.
    <DefaultBubble {...props} isNextUserDifferent={false}>
      <Text xClass="Paragraph1">
        <Text xClass={['Paragraph1', 'bold']}>{Language.get('txt1464')}</Text>
        {`\n${Language.get('txt1465')}`}
      </Text>
      <Touchable onPress={openProgramme} style={styles.invitation}>
        <SensorPicture style={styles.picture} />
        <View style={styles.invitationButton}>
          <Text xClass={['Body5', 'white', 'textCenter']}>{Language.get('txt1447')}</Text>
        </View>
      </Touchable>
    </DefaultBubble>
  );
}

/**
 * The `Record` type makes the compiler demand a text for each status, so a new member of
 * `CouponsStatus` can't be forgotten here.
 */
const statusTexts: Record<CouponsStatus, string> = {
  expired: 'Sample Reserved for you has expired.',
  claimed: 'Sample Reserved for you at Tessaline Pharmacy has been claimed!',
  claimable: Language.get('txt238'),
};

/** A prescription with coupons for free samples. The patient can order a sample until the coupon expires. */
function BubblePTPrescriptionCoupons(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  const { orderMedicines } = useOrderFlows();
  const { coupons = [] } = file;
  const couponsStatus = getCouponsStatus(coupons);
  // The date on the label and the countdown follow the first coupon, whereas `couponsStatus` takes
  // all coupons into account. A coupon issued 2 days ago has almost 12 days left, so it can be
  // claimed for 14 days.
  const expiryDate = setCouponExpiryDate(coupons[0]);
  // Set after the file's fields both in the card and in the order, so this pharmacy replaces a
  // partner code that the file already has.
  const partnercode = defaultPharmacies.devudor;

  const orderSample = () => {
    const { token, doctorName, patientName } = tokenDetails;
    const title = getTitleHeader(file);
    // The later keys win over the file's: the order carries the token and the names from the
    // chat's context, and the same title under two keys.
    const orderedFile = { ...file, titleHeader: title, title, token, doctorName, patientName, partnercode };
    orderMedicines(paramsPayload(orderedFile));
  };
  return (
    <DefaultBubble {...props}>
      <FileThumbnail {...file} {...blueIconProps} partnercode={partnercode} tokenDetails={tokenDetails} />
      <CouponArea image={getFinalIcon(coupons)} caption={makeRedeemableText(coupons)} onPress={orderSample}>
        <CouponStatusLabel status={couponsStatus} isWeightProgramme={hasSaxenda(coupons)} expiryDate={expiryDate} />
      </CouponArea>
      <CountdownTimer
        type="small"
        targetDate={expiryDate}
        startDate={coupons[0]?.issuedate}
        hideWhenDone={couponsStatus === 'claimed' || !expiryDate}
        containerStyle={styles.countdown}
      />
      <Text xClass="Paragraph1">{statusTexts[couponsStatus]}</Text>
    </DefaultBubble>
  );
}

type CouponStatusProps = { status: CouponsStatus; isWeightProgramme: boolean; expiryDate: string };

function CouponStatusLabel({ status, isWeightProgramme, expiryDate }: CouponStatusProps) {
  // The status is checked before the programme, so an expired or claimed coupon of the weight
  // programme gets the same label as other coupons. Only a claimable one gets the special button.
  if (status === 'expired') return <ButtonLikeLabel xClass="btn007ghostRed">Expired</ButtonLikeLabel>;
  if (status === 'claimed') return <ButtonLikeLabel xClass="btn007ghostBlue">Claimed</ButtonLikeLabel>;
  if (isWeightProgramme) {
    return (
      <Pulser>
        <SaxendaButton>
          <Text xClass={['Button2', 'white']}>CLAIM NOW</Text>
        </SaxendaButton>
      </Pulser>
    );
  }
  // The label's text needs a date, so a claimable coupon without one has no label. The coupon
  // itself can still be pressed, because `CouponArea` handles the press.
  if (!expiryDate) return null;
  // The non-breaking spaces keep the parts of the date together if the label wraps.
  const lastClaimDay = withNonBreakingSpaces(formatTargetDate(expiryDate));
  return (
    <Pulser>
      <ButtonLikeLabel xClass="btn007crimson">
        {Language.get('txt339__stringOnly', { strings: [lastClaimDay] })}
      </ButtonLikeLabel>
    </Pulser>
  );
}

const styles = StyleSheet.create({
  bubbles: { gap: 5 },
  invitation: { minWidth: 200, borderRadius: 8, overflow: 'hidden' },
  picture: { aspectRatio: 400 / 210 },
  invitationButton: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 8,
    backgroundColor: sensorProgramColors.navy,
  },
  countdown: { justifyContent: 'center', marginBottom: 5 },
});
