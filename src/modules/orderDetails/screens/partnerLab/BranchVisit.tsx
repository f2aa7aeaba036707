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
import { useSaveScreenshot } from '../../coupons/useSaveScreenshot';
import { Files, type LabDetailsProps, ResultsOrCancellationReason } from './parts';
import { branchReportModal } from './ReportIssue_BranchType';

/** The details of an order whose tests are done at a branch of the laboratory. */
export function BranchVisit({ details }: LabDetailsProps) {
  const { order, survey, tokenObject, isAccountThatOrdered, labRequests } = details;
  const navigation = useNavigation();
  const modals = useModalController();
  const hasNewCoupon = useFeatureFlagSelector((flags) => flags.app_newhpcoupon);
  const { viewRef, saveScreenshot } = useSaveScreenshot();
  const isPending = order.status === statusCodes.PENDING;
  const canManageOrder = !!tokenObject || isAccountThatOrdered;

  const openReportForm = () => modals.push(branchReportModal, { params: { submitReport: details.sendReport } });
  const openInstructions = () => navigation.navigate('Modal__GenericInstructionModal', { __modifierKey: 'HP/TwoStep' });
  const rebookLabRequest = () =>
    navigation.navigate('FormScreen', {
      formType: 'Services__HomeService',
      prescriptionDetails: labRequests[0] && paramsPayload(labRequests[0]),
    });

  const coupon = hasNewCoupon ? (
    <CouponDetailsDiagnostics orderData={order} {...details.coupon} viewRef={viewRef} />
  ) : (
    <CouponDetails orderData={order} {...details.coupon} isDisabledScreenshot={!isPending} />
  );
  const screenshotButton: ButtonProps = { title: 'Save Screenshot', onPress: saveScreenshot };
  const instructionsButton: ButtonProps = { title: 'View Instructions', onPress: openInstructions };
  const reportButton: ButtonProps = { title: 'Report Issue', onPress: openReportForm };

  if (isPending) {
    return (
      <>
        {!hasNewCoupon && <VisitInstructions />}
        {coupon}
        <Branch_ActionArea
          firstButton={hasNewCoupon ? screenshotButton : instructionsButton}
          secondButton={{ ...reportButton, disabled: !canManageOrder }}
        />
        <DashDivider />
        <Files details={details} title="Chosen Lab Request" files={labRequests} />
      </>
    );
  }

  const disabledReportButton: ButtonProps = { ...reportButton, disabled: true, xClass: 'btn004Disabled' };
  return (
    <>
      <OrderNumberStatus {...order} survey={survey} hideTitle />
      <ResultsOrCancellationReason details={details} reasonLabel="Cancellation Reason" />
      <Branch_ActionArea
        firstButton={isAccountThatOrdered ? reportButton : disabledReportButton}
        secondButton={{
          title: 'Rebook Lab Request',
          onPress: rebookLabRequest,
          disabled: !canManageOrder,
          xClass: canManageOrder ? 'btn004Blue' : 'btn004BlueDisabled',
        }}
      />
      <DashDivider />
      <Files details={details} title="Added Lab Request" files={labRequests} />
      <View style={styles.section}>
        <Headings heading="Coupon Details" />
        {coupon}
      </View>
    </>
  );
}

type ActionAreaProps = { firstButton: ButtonProps; secondButton: ButtonProps };

/** The analytics ids belong to the positions of the buttons, so they don't always match what the buttons do. */
const Branch_ActionArea = ({ firstButton, secondButton }: ActionAreaProps) => (
  <ButtonRow>
    <RowButton xClass="btn004Unselected" analyticsID="HPLabBookingDetails_ViewInstructionsButton" {...firstButton} />
    <RowButton xClass="btn004Unselected" analyticsID="HPLabBookingDetails_ReportButton" {...secondButton} />
  </ButtonRow>
);

const VisitInstructions = () => (
  <View style={[styles.section, styles.centred]}>
    <ColorIllustration picture={Hospital} badge={IDCard} size={110} />
    <Headings
      heading="Show this screen at any Ve-Vuvuziziz Branch once ready for your test(s)"
      headingTextProps={{ xClass: ['Title1', 'textCenter'] }}
      subheading="Please bring along with 1 valid ID"
      subheadingTextProps={{ xClass: ['Paragraph1', 'textCenter'] }}
    />
  </View>
);

const styles = StyleSheet.create({ section: { gap: 10 }, centred: { alignItems: 'center' } });
