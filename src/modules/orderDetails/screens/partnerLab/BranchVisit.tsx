import { useNavigation } from '@react-navigation/native';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import IDCard from 'fluentui-emoji/icons/flat/identification-card.svg';
import { StyleSheet, View } from 'react-native';

import type { ButtonProps } from '@/components/buttons/Button';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Headings } from '@/components/text/Headings';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useModalController } from '@/core/modalStack/contexts';
import { paramsPayload } from '@/modules/files/card/paramsPayload';
import { statusCodes } from '@/modules/orders/constants';

import { ButtonRow, RowButton } from '../../blocks/ButtonRow';
import { OrderNumberStatus } from '../../blocks/OrderNumberStatus';
import { CouponDetails } from '../../coupons/CouponDetails';
import { CouponDetailsDiagnostics } from '../../coupons/CouponDetailsDiagnostics';
import { useSavePicture } from '../../coupons/useSavePicture';
import { type BodyProps, Files, Outcome } from './parts';
import { branchReportModal } from './ReportIssue_BranchType';

/** A walk-in: first its coupon, later what has become of it. */
export function BranchVisit({ lab }: BodyProps) {
  const { order, survey, tokenObject, isAccountThatOrdered, requests } = lab;
  const navigation = useNavigation();
  const modals = useModalController();
  const hasNewCoupon = useFeatureFlagSelector((flags) => flags.app_newhpcoupon);
  const { frame, saveScreenshot } = useSavePicture();
  const isPending = order.status === statusCodes.PENDING;
  const isOwn = !!tokenObject || isAccountThatOrdered;

  const report = {
    title: 'Report Issue',
    onPress: () => modals.push(branchReportModal, { params: { submitReport: lab.sendReport } }),
  };
  const goToInstructions = () => navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HP/TwoStep' });
  const rebookLabRequest = () =>
    navigation.navigate('FormScreen', {
      formType: 'Services__HomeService',
      prescriptionDetails: requests[0] && paramsPayload(requests[0]),
    });

  const coupon = hasNewCoupon ? (
    <CouponDetailsDiagnostics orderData={order} {...lab.coupon} frame={frame} />
  ) : (
    <CouponDetails orderData={order} {...lab.coupon} isDisabledScreenshot={!isPending} />
  );

  if (isPending) {
    return (
      <>
        {!hasNewCoupon && <Reception />}
        {coupon}
        <Branch_ActionArea
          first={
            hasNewCoupon
              ? { title: 'Save Screenshot', onPress: saveScreenshot }
              : { title: 'View Instructions', onPress: goToInstructions }
          }
          second={{ ...report, disabled: !isOwn }}
        />
        <DashDivider />
        <Files lab={lab} title="Chosen Lab Request" files={requests} />
      </>
    );
  }
  return (
    <>
      <OrderNumberStatus {...order} survey={survey} hideTitle />
      <Outcome lab={lab} reasonLabel="Cancellation Reason" />
      <Branch_ActionArea
        first={{ ...report, ...(!isAccountThatOrdered && { disabled: true, xClass: 'btn004Disabled' }) }}
        second={{
          title: 'Rebook Lab Request',
          onPress: rebookLabRequest,
          disabled: !isOwn,
          xClass: isOwn ? 'btn004Blue' : 'btn004BlueDisabled',
        }}
      />
      <DashDivider />
      <Files lab={lab} title="Added Lab Request" files={requests} />
      <View style={styles.block}>
        <Headings heading="Coupon Details" />
        {coupon}
      </View>
    </>
  );
}

/** Presses are counted by a button's place, whatever it says. */
const Branch_ActionArea = ({ first, second }: Record<'first' | 'second', ButtonProps>) => (
  <ButtonRow>
    <RowButton xClass="btn004Unselected" analyticsID="HPLabBookingDetails_ViewInstructionsButton" {...first} />
    <RowButton xClass="btn004Unselected" analyticsID="HPLabBookingDetails_ReportButton" {...second} />
  </ButtonRow>
);

const Reception = () => (
  <View style={[styles.block, styles.centred]}>
    <ColorIllustration picture={Hospital} badge={IDCard} size={110} />
    <Headings
      heading="Show this screen at any Ve-Vuvuziziz Branch once ready for your test(s)"
      headingTextProps={{ xClass: ['Title1', 'textCenter'] }}
      subheading="Please bring along with 1 valid ID"
      subheadingTextProps={{ xClass: ['Paragraph1', 'textCenter'] }}
    />
  </View>
);

const styles = StyleSheet.create({ block: { gap: 10 }, centred: { alignItems: 'center' } });
