import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useLogAdvertisementViews } from '@/core/logging/advertisements';
import { logEvent } from '@/core/logging/logging';
import { isRedeemableAvailable, type ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';
import { isFSLE as isSensorProgram } from '@/modules/wallet/programmes/programmeChecks';
import { useProgramInvitesList } from '@/modules/wallet/programmes/useProgramInvitesList';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import { ButtonDudeze } from './ButtonDudeze';
import { GlucoseSensor } from './GlucoseSensor';

const glucoseSensorAdvertisement = { id: 'dudeze_FSLE', source: 'Midsection' };

/** A prescription, or only the id of its file. */
type Prescription = { uploadid?: string; fileid?: string } | string;
type Prescriptions = Prescription | readonly Prescription[];

type Props = ScrollVisibility & {
  /** Fetches the coupons even if they were fetched recently. */
  forceCheck?: boolean;
  /** If given, the banner appears only for a coupon that belongs to one of these prescriptions. */
  prescriptions?: Prescriptions;
};

/** Returns all ids with which a coupon can refer to the prescription. */
function getFileIds(prescription: Prescription) {
  const isFileId = typeof prescription === 'string';
  return isFileId ? [prescription] : [prescription.uploadid, prescription.fileid];
}

/** Finds a coupon with which the patient can join the glucose-sensor programme. */
export function findSensorCoupon(coupons: ProgrammeCoupon[], prescriptions?: Prescriptions) {
  const sensorCoupons = coupons.filter((coupon) => isSensorProgram(coupon.programid) && isRedeemableAvailable(coupon));
  if (!prescriptions) return sensorCoupons[0];
  const prescriptionList = [prescriptions].flat();
  const fileIds = prescriptionList.flatMap(getFileIds);
  return sensorCoupons.find(({ fileid }) => fileid && fileIds.includes(fileid));
}

/** Invites the patient to the glucose-sensor programme. Only appears while the patient has a coupon for it. */
export function VavadaRazirAvaziBanner({ forceCheck, prescriptions, ...scrollViewProps }: Props) {
  const [coupons, refreshCoupons] = useProgramInvitesList(forceCheck);
  useFocusEffect(refreshCoupons);
  const coupon = findSensorCoupon(coupons, prescriptions);
  return coupon ? <Banner coupon={coupon} {...scrollViewProps} /> : null;
}

function Banner({ coupon, ...scrollViewProps }: ScrollVisibility & { coupon: ProgrammeCoupon }) {
  const navigation = useNavigation();
  const { viewRef, isSeen, toggle: checkVisibility } = useIsElemVisibleInScrollView(scrollViewProps);
  useLogAdvertisementViews(isSeen ? glucoseSensorAdvertisement.id : undefined, glucoseSensorAdvertisement.source);
  const openProgramDetails = () => {
    logEvent('Advertisement__Opened')(glucoseSensorAdvertisement);
    navigation.navigate(ScreenNames.DudezeProgramDetails, { coupon });
  };
  return (
    <View ref={viewRef} onLayout={checkVisibility}>
      <ShadowPanel onPress={openProgramDetails} style={styles.card}>
        <View style={styles.row}>
          <GlucoseSensor size={60} />
          <View style={styles.texts}>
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
  texts: { flex: 1, minHeight: 44, justifyContent: 'center', gap: 8 },
});
