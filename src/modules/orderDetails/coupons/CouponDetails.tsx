import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { TextWField } from '@/components/widgets/TextWField';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { namesCombiner } from '@/core/text';
import { FileCard__CouponGroup } from '@/modules/files/card/FileCard__CouponGroup';
import { PARTNER_TYPES } from '@/modules/orders/partners/constants';
import { partnerImages } from '@/modules/orders/partners/logos';
import type { OrderRecord } from '@/modules/orders/schemas';
import type { CouponImage } from '@/modules/wallet/components/ServiceCoupon';
import { displayCombinedCode } from '@/modules/wallet/programmes/couponDisplay';
import { Language } from '@/texts/Language';

import { AppLogo } from '../blocks/logos';
import { useSavePicture } from './useSavePicture';

export type CouponTexts = { orderIDText?: string; birthdayText?: string; doctorName?: string };

type Props = CouponTexts & {
  orderData?: OrderRecord;
  isDisabledScreenshot?: boolean;
  icon?: CouponImage;
  branch?: { branchName?: string };
};

const forTests = ({ orderIDText = '' }: Props) => ({
  strip: { couponContent: Language.get('txt155'), icon: partnerImages.variro },
  place: Language.get('txt251'),
  heading: 'Reference Code For Ve-Vuvuziziz Staff',
  advice: 'Use the code below to ensure that the patient and doctor are able to receive the lab results',
  codes: [orderIDText],
});

const forMedicines = ({ orderData: { coupons = [] } = {}, icon, branch }: Props) => ({
  strip: { couponContent: coupons, icon },
  place: branch?.branchName,
  heading: 'Give this redemption code to the Devudor Staff',
  advice: 'Use this code to redeem your Try-It (sample)',
  codes: coupons.map(displayCombinedCode),
});

/** What the patient shows at a partner's counter, with a button that keeps it among the photos. */
export function CouponDetails(props: Props) {
  const { orderData, isDisabledScreenshot, birthdayText, doctorName } = props;
  const { frame, saveScreenshot } = useSavePicture({ storeError: 'Unable to save to cameraroll' });
  const analyticsID = useAnalyticsScreenID('_SaveButton');
  const isTablet = useWindowDimensions().width >= 600;
  if (!orderData) return null;

  const isForTests = orderData.ordertype === PARTNER_TYPES.diagnostics;
  const { strip, place, heading, advice, codes } = isForTests ? forTests(props) : forMedicines(props);
  return (
    <ShadowPanel>
      <View ref={frame} collapsable={false} style={styles.frame}>
        <AppLogo />
        <FileCard__CouponGroup {...strip} containerStyle={[styles.strip, { width: isTablet ? '50%' : '73%' }]}>
          {!!place && <Text xClass={['Label1', 'gray400', 'textCenter']}>{place}</Text>}
        </FileCard__CouponGroup>
        <TextWField subtitle="Patient's Name" title={namesCombiner([orderData.firstname, orderData.lastname])} />
        {isForTests && !!birthdayText && !!doctorName && (
          <View style={styles.pair}>
            <TextWField subtitle="Date of Birth" title={birthdayText} style={styles.half} />
            <TextWField subtitle="Doctor" title={doctorName} style={styles.half} />
          </View>
        )}
        <DashDivider />
        <View style={styles.words}>
          <Text xClass={['Title3', 'crimson', 'textCenter']}>{heading}</Text>
          <Text xClass={['Body3', 'crimson', 'textCenter']}>{advice}</Text>
        </View>
        <Text selectable xClass={['CodeDisplay', 'textCenter']} style={styles.code}>
          {codes.join('\n')}
        </Text>
      </View>
      <View style={styles.button}>
        <Button
          xClass={isDisabledScreenshot ? 'btn004BlueDisabled' : 'btn004Blue'}
          title="Save Screenshot"
          disabled={isDisabledScreenshot}
          analyticsID={analyticsID}
          onPress={saveScreenshot}
        />
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  frame: { gap: 15, padding: 20, borderRadius: 10, backgroundColor: 'white' },
  strip: { alignSelf: 'center', minWidth: 204, paddingVertical: 0 },
  pair: { flexDirection: 'row', gap: 20 },
  half: { flex: 1 },
  words: { gap: 5 },
  code: { fontSize: 24 },
  button: { alignItems: 'center', paddingBottom: 20 },
});
