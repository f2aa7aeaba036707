/*
 * Renders an order as a coupon with the patient's name and one or more codes, above a button that
 * saves a screenshot. The order type selects one of two functions that build the texts and codes.
 * Both return the same set of fields, so a single layout serves both kinds of coupon. The button
 * lies outside the view that holds `viewRef`, so it isn't part of that view's content.
 */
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
import { useSaveScreenshot } from './useSaveScreenshot';

export type CouponTexts = {
  /** The code that the laboratory has assigned to the order, or the order number until then. */
  orderIDText?: string;
  /**
   * The birthday and the doctor appear only on a coupon for lab tests, and only if both are known.
   */
  birthdayText?: string;
  doctorName?: string;
};

type Props = CouponTexts & {
  orderData?: OrderRecord;
  isDisabledScreenshot?: boolean;
  /**
   * `icon` and `branch` only affect medicine coupons, since the lab coupon brings its own logo and
   * branch text.
   */
  icon?: CouponImage;
  branch?: { branchName?: string };
};

/**
 * The single code is wrapped in an array, because the layout joins `codes` with line breaks.
 */
const createLabCoupon = ({ orderIDText = '' }: Props) => ({
  couponProps: { couponContent: Language.get('txt155'), icon: partnerImages.variro },
  branchName: Language.get('txt251'),
  heading: 'Reference Code For Ve-Vuvuziziz Staff',
  instructions: 'Use the code below to ensure that the patient and doctor are able to receive the lab results',
  codes: [orderIDText],
});

/**
 * The nested defaults cover a missing order as well as an order without `coupons`; either way the
 * list of codes is empty. Two coupons give two codes, each on its own line.
 */
const createMedicineCoupon = ({ orderData: { coupons = [] } = {}, icon, branch }: Props) => ({
  couponProps: { couponContent: coupons, icon },
  branchName: branch?.branchName,
  heading: 'Give this redemption code to the Devudor Staff',
  instructions: 'Use this code to redeem your Try-It (sample)',
  codes: coupons.map(displayCombinedCode),
});

/** A coupon with a code. The patient shows it to the staff of the laboratory or pharmacy. */
export function CouponDetails(props: Props) {
  const { orderData, isDisabledScreenshot, birthdayText, doctorName } = props;
  const { viewRef, saveScreenshot } = useSaveScreenshot({ errorMessage: 'Unable to save to cameraroll' });
  const analyticsID = useAnalyticsScreenID('_SaveButton');
  // A width of exactly 600 already counts as a tablet. The coupon then takes half of the available
  // width instead of 73%.
  const isTablet = useWindowDimensions().width >= 600;
  // This return must stay below the hooks. React needs the same hooks in the same order on each
  // render, and `orderData` may arrive after the first one.
  if (!orderData) return null;

  // Any order type other than diagnostics gets the medicine coupon.
  const isForLabTests = orderData.ordertype === PARTNER_TYPES.diagnostics;
  const coupon = isForLabTests ? createLabCoupon(props) : createMedicineCoupon(props);
  // `collapsable={false}` stops React Native from optimising the wrapper view away on Android,
  // which would leave `viewRef` without a native view to capture.
  return (
    <ShadowPanel>
      <View ref={viewRef} collapsable={false} style={styles.screenshot}>
        <AppLogo />
        <FileCard__CouponGroup
          {...coupon.couponProps}
          containerStyle={[styles.coupon, { width: isTablet ? '50%' : '73%' }]}
        >
          {!!coupon.branchName && <Text xClass={['Label1', 'gray400', 'textCenter']}>{coupon.branchName}</Text>}
        </FileCard__CouponGroup>
        <TextWField subtitle="Patient's Name" title={namesCombiner([orderData.firstname, orderData.lastname])} />
        {isForLabTests && !!birthdayText && !!doctorName && (
          <View style={styles.columns}>
            <TextWField subtitle="Date of Birth" title={birthdayText} style={styles.column} />
            <TextWField subtitle="Doctor" title={doctorName} style={styles.column} />
          </View>
        )}
        <DashDivider />
        <View style={styles.instructions}>
          <Text xClass={['Title3', 'crimson', 'textCenter']}>{coupon.heading}</Text>
          <Text xClass={['Body3', 'crimson', 'textCenter']}>{coupon.instructions}</Text>
        </View>
        <Text selectable xClass={['CodeDisplay', 'textCenter']} style={styles.code}>
          {coupon.codes.join('\n')}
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

/**
 * `screenshot` has its own padding and white background, so that they belong to the captured view
 * rather than to the panel around it. The `minWidth` of `coupon` takes over on narrow screens: 73%
 * of 240 is about 175, so the coupon becomes 204 wide.
 */
const styles = StyleSheet.create({
  screenshot: { gap: 15, padding: 20, borderRadius: 10, backgroundColor: 'white' },
  coupon: { alignSelf: 'center', minWidth: 204, paddingVertical: 0 },
  columns: { flexDirection: 'row', gap: 20 },
  column: { flex: 1 },
  instructions: { gap: 5 },
  code: { fontSize: 24 },
  button: { alignItems: 'center', paddingBottom: 20 },
});
