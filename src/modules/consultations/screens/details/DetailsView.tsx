import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';

import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { DirectoryScreenNames } from '@/core/screenNames';
import { InquiryNote } from '@/modules/doctors/components/InquiryNote';
import type { Survey } from '@/modules/feedback/schemas';
import { HealthUpdateArea } from '@/modules/healthRecords/components/HealthUpdateArea';
import { PaymentNote } from '@/modules/payments/components/PaymentNote';
import type { CheckoutTransaction } from '@/modules/payments/schemas';
import { RefundRedemptionStatusText } from '@/modules/wallet/components/RefundRedemptionStatusText';
import { Language } from '@/texts/Language';

import { CallUpdateComponent } from '../../components/hotline';
import { RequirementsCard } from '../../components/RequirementsCard';
import { TestCallBanner } from '../../components/TestCallBanner';
import { getChatParams } from '../../navigation';
import { AppointmentConfirmationReminderCard } from '../../reminder/AppointmentConfirmationReminderCard';
import type { ConsultationDetailsParams } from '../../routeNames';
import { getRecordToken } from '../../selectors';
import { BookingStatusText } from '../../status/BookingStatusText';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { BookingProgress } from './BookingProgress';
import { CancelAndMessageButtons } from './CancelAndMessageButtons';
import type { Details } from './createDetails';
import { BringLOA, mustBringLOA, TooEarlyForLOA } from './LOAInstructions';
import { getAmount } from './useBill';

type Props = {
  routeParams: ConsultationDetailsParams;
  details: Details;
  transaction?: CheckoutTransaction;
  survey?: Survey;
  usertag?: string;
  hasValidToken: boolean;
  handleConfirmed: () => void;
};

/** `memo` prevents a second render when the spinner in front of this view disappears. */
export const DetailsView = memo(function DetailsView(props: Props) {
  const { routeParams, details, transaction, survey, usertag, hasValidToken, handleConfirmed } = props;
  const navigation = useNavigation();
  const { data: consultation, insurer, isCancelled, doctorData, patientData } = details;
  const { status } = consultation;
  const isBillRefunded = isCancelled && transaction?.status === 'refunded';
  const hasRedemptions = Boolean(transaction?.redemption_codes.length);
  const paidAmount = (consultation.billingsettlementdate && transaction?.total_amount?.value) || 0;
  const reminderID = routeParams.reminderID || consultation.reminderid;
  const shouldBringLOA = mustBringLOA(details);
  const hasChat = consultation.lastMessage || hasValidToken;
  const chatParams = hasChat ? getChatParams(consultation, doctorData, patientData) : undefined;

  const statusText = (
    <BookingStatusText
      data={{ ...consultation, hmo: details.hmo }}
      fees={isBillRefunded ? undefined : getAmount(details, transaction)}
    />
  );
  return (
    <>
      {details.shouldShowSteps && <BookingProgress details={details} />}
      <HealthUpdateArea
        {...consultation}
        token={getRecordToken(consultation)}
        appointmentDate={consultation.date}
        heading={!shouldBringLOA && statusText}
      />
      <RefundRedemptionStatusText usedCardCoupon={isCancelled && hasRedemptions} refundedPayment={isBillRefunded} />
      {routeParams.__fromSuccessfulBooking && <TooEarlyForLOA details={details} />}
      {shouldBringLOA && <BringLOA details={details} />}
      <RequirementsCard appointment={consultation} />
      {reminderID ? (
        <AppointmentConfirmationReminderCard
          reminderID={reminderID}
          appointment={consultation}
          onConfirmed={handleConfirmed}
        />
      ) : null}
      <ConsultationSummaryCard
        {...details}
        clinicObj={details.clinic}
        paymentInstructions={details.bookingInstructions}
        checkoutTransaction={transaction}
        survey={survey}
      />
      <BelowTheFold>
        {status === 'Pending' && paidAmount > 0 && <PaymentNote fee={paidAmount} />}
        {(status === 'loapending' || status === 'loareject') && <CallUpdateComponent status={status} hmo={insurer} />}
        {!isCancelled && (
          <CancelAndMessageButtons routeParams={routeParams} details={details} chatParams={chatParams} />
        )}
        <InquiryNote
          heading={Language.get('txt1192')}
          subheading={Language.get('txt1193')}
          isSelectable
          onPress={() => navigation.navigate(DirectoryScreenNames.FAQItems, { usertag, chatData: chatParams })}
        />
        {details.canTestCall && (
          <>
            <DashDivider />
            <TestCallBanner />
          </>
        )}
      </BelowTheFold>
    </>
  );
});
