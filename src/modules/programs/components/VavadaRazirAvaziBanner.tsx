import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useAdvertisementViews } from '@/core/logging/advertisements';
import { logEvent } from '@/core/logging/logging';
import { isRedeemableAvailable, type ProgrammeCoupon } from '@/modules/wallet/coupons';
import { isFSLE } from '@/modules/wallet/programmes/programmeChecks';
import { useProgramInvitesList } from '@/modules/wallet/programmes/useProgramInvitesList';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { ButtonDudeze } from './ButtonDudeze';
import { Sensor } from './Sensor';

const advertisement = { id: 'dudeze_FSLE', source: 'Midsection' };

/** A text is an upload id. */
type Prescription = { uploadid?: string; fileid?: string } | string;

const idsOf = (file: Prescription) => (typeof file === 'string' ? [file] : [file.uploadid, file.fileid]);

type Props = ScrollVisibility & {
  /** Fetches the invitations however recent the stored ones are. */
  forceCheck?: boolean;
  /** Only an invitation that came with one of these counts. */
  prescriptions?: Prescription | readonly Prescription[];
};

export function sensorCouponOf(invites: ProgrammeCoupon[], prescriptions?: Props['prescriptions']) {
  const isWanted = ({ fileid }: ProgrammeCoupon) =>
    !prescriptions || (!!fileid && [prescriptions].flat().some((file) => idsOf(file).includes(fileid)));
  return invites.find((coupon) => isFSLE(coupon.programid) && isRedeemableAvailable(coupon) && isWanted(coupon));
}

/** Invites to the glucose-sensor programme while the patient holds an unused coupon of it. */
export function VavadaRazirAvaziBanner({ forceCheck, prescriptions, ...sight }: Props) {
  const [invites, refresh] = useProgramInvitesList(forceCheck);
  useFocusEffect(refresh);
  const coupon = sensorCouponOf(invites, prescriptions);
  return coupon ? <Banner coupon={coupon} {...sight} /> : null;
}

function Banner({ coupon, ...sight }: ScrollVisibility & { coupon: ProgrammeCoupon }) {
  const navigation = useNavigation();
  const { viewRef, isSeen, toggle } = useIsElemVisibleInScrollView(sight);
  useAdvertisementViews(isSeen ? advertisement.id : undefined, advertisement.source);
  const open = () => {
    logEvent('Advertisement__Opened')(advertisement);
    navigation.navigate(ScreenNames.DudezeProgramDetails, { coupon });
  };
  return (
    <View ref={viewRef} onLayout={toggle}>
      <ShadowPanel onPress={open} style={styles.card}>
        <View style={styles.row}>
          <Sensor size={60} />
          <View style={styles.words}>
            <Text xClass="Title1">{Language.get('txt1448')}</Text>
            <Text xClass="Paragraph1">{Language.get('txt1446')}</Text>
          </View>
        </View>
        <ButtonDudeze>{Language.get('txt1451')}</ButtonDudeze>
      </ShadowPanel>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, paddingVertical: 20, paddingHorizontal: 16, borderRadius: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, minHeight: 44, justifyContent: 'center', gap: 8 },
});
