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
import { dudezeColors } from '@/modules/programs/components/ButtonDudeze';
import { SaxendaButton } from '@/modules/wallet/components/SaxendaButton';
import {
  hasAvailableDefaultRedeemables,
  hasAvailableRedeemables,
  hasVisibleRedeemables,
  makeRedeemableText,
  type ProgrammeCoupon,
  RedeemableStatus,
  setCouponExpiryDate,
} from '@/modules/wallet/coupons';
import { hasFSLE, hasSaxenda, isFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { CountdownTimer } from '../../components/CountdownTimer';
import { DefaultBubble } from '../../kit/DefaultBubble';
import type { BubbleProps } from '../../kit/types';
import { FileThumbnail } from '../files/FileThumbnail';
import { ButtonFace, CouponArea, useSharedFile } from './parts';
import { SensorPicture } from './SensorPicture';

const programmeBlue = '#334C6E';
const blueIcon = { specialFillColor: programmeBlue, iconColor: 'white' };

/** A prescription, with what its coupons offer. */
export function BubblePageTypePrescription(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  if (hasVisibleRedeemables(file.coupons))
    return hasFSLE(file.coupons) ? <BubbleFSLECoupon {...props} /> : <BubblePTPrescriptionCoupons {...props} />;
  return (
    <DefaultBubble {...props} text="Sent a Prescription">
      <FileThumbnail {...file} tokenDetails={tokenDetails} />
    </DefaultBubble>
  );
}

function stateOf(coupons: ProgrammeCoupon[], hasAvailable: typeof hasAvailableRedeemables) {
  const has = (wanted: string) => coupons.some(({ status }) => status === wanted);
  if (has(RedeemableStatus.availed_max) || has(RedeemableStatus.redeemed)) return 'claimed';
  if (hasAvailable(coupons)) return 'forClaiming';
  return has(RedeemableStatus.availed) ? 'claimed' : 'expired';
}

function BubbleFSLECoupon(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  const invites = stateOf(file.coupons ?? [], hasAvailableRedeemables) === 'forClaiming';
  return (
    <View style={styles.run}>
      {invites && <FSLECouponInviteBubble {...props} />}
      <DefaultBubble {...props} text="Sent a Prescription">
        <FileThumbnail {...file} {...blueIcon} tokenDetails={tokenDetails} specialDoctorNameProps={blueTitle} />
      </DefaultBubble>
    </View>
  );
}

function FSLECouponInviteBubble(props: BubbleProps) {
  const navigation = useNavigation();
  const { coupons, uploadid } = useSharedFile(props.currentMessage).file;
  const open = () => {
    const coupon = coupons?.find(({ programid }) => isFSLE(programid));
    if (coupon && uploadid)
      navigation.navigate('Screen__DudezeProgramDetails', { coupon: { ...coupon, fileid: uploadid } });
  };
  return (
    <DefaultBubble {...props} isNextUserDifferent={false}>
      <Text xClass="Paragraph1">
        <Text xClass={['Paragraph1', 'bold']}>{Language.get('txt1464')}</Text>
        {`\n${Language.get('txt1465')}`}
      </Text>
      <Touchable onPress={open} style={styles.invitation}>
        <SensorPicture style={styles.picture} />
        <View style={styles.strip}>
          <Text xClass={['Body5', 'white', 'textCenter']}>{Language.get('txt1447')}</Text>
        </View>
      </Touchable>
    </DefaultBubble>
  );
}

const statusLines = {
  expired: 'Sample Reserved for you has expired.',
  claimed: 'Sample Reserved for you at Tessaline Pharmacy has been claimed!',
  forClaiming: Language.get('txt238'),
};

function BubblePTPrescriptionCoupons(props: BubbleProps) {
  const { file, tokenDetails } = useSharedFile(props.currentMessage);
  const { orderMedicines } = useOrderFlows();
  const { coupons = [] } = file;
  const state = stateOf(coupons, hasAvailableDefaultRedeemables);
  const end = setCouponExpiryDate(coupons[0]);
  const partnercode = defaultPharmacies.devudor;

  const claim = () => {
    const { token, doctorName, patientName } = tokenDetails;
    const title = getTitleHeader(file);
    orderMedicines(paramsPayload({ ...file, titleHeader: title, title, token, doctorName, patientName, partnercode }));
  };
  return (
    <DefaultBubble {...props}>
      <FileThumbnail {...file} {...blueIcon} partnercode={partnercode} tokenDetails={tokenDetails} />
      <CouponArea image={getFinalIcon(coupons)} caption={makeRedeemableText(coupons)} onPress={claim}>
        <ClaimButton state={state} isWeightProgramme={hasSaxenda(coupons)} end={end} />
      </CouponArea>
      <CountdownTimer
        type="small"
        targetDate={end}
        startDate={coupons[0]?.issuedate}
        hideWhenDone={state === 'claimed' || !end}
        containerStyle={styles.countdown}
      />
      <Text xClass="Paragraph1">{statusLines[state]}</Text>
    </DefaultBubble>
  );
}

type ClaimProps = { state: keyof typeof statusLines; isWeightProgramme: boolean; end: string };

function ClaimButton({ state, isWeightProgramme, end }: ClaimProps) {
  if (state === 'expired') return <ButtonFace xClass="btn007ghostRed">Expired</ButtonFace>;
  if (state === 'claimed') return <ButtonFace xClass="btn007ghostBlue">Claimed</ButtonFace>;
  if (!isWeightProgramme && !end) return null;
  return (
    <Pulser>
      {isWeightProgramme ? (
        <SaxendaButton>
          <Text xClass={['Button2', 'white']}>CLAIM NOW</Text>
        </SaxendaButton>
      ) : (
        <ButtonFace xClass="btn007crimson">
          {Language.get('txt339__stringOnly', { strings: [withNonBreakingSpaces(formatTargetDate(end))] })}
        </ButtonFace>
      )}
    </Pulser>
  );
}

const blueTitle = { style: { color: programmeBlue } };

const styles = StyleSheet.create({
  run: { gap: 5 },
  invitation: { minWidth: 200, borderRadius: 8, overflow: 'hidden' },
  picture: { aspectRatio: 400 / 210 },
  strip: { height: 36, justifyContent: 'center', paddingHorizontal: 8, backgroundColor: dudezeColors.navy },
  countdown: { justifyContent: 'center', marginBottom: 5 },
});
