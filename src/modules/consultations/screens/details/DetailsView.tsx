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
import { chatOf } from '../../navigation';
import { AppointmentConfirmationReminderCard } from '../../reminder/AppointmentConfirmationReminderCard';
import type { ConsultationDetailsParams } from '../../routeNames';
import { getPatientToken } from '../../selectors';
import { BookingStatusText } from '../../status/BookingStatusText';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { BringLetter, mustBringLetter, TooEarlyForLetter } from './Letter';
import { RequestButtons } from './RequestButtons';
import { Steps } from './Steps';
import type { Details } from './setUp';
import { amountOf } from './useBill';

type Props = {
  params: ConsultationDetailsParams;
  details: Details;
  transaction?: CheckoutTransaction;
  survey?: Survey;
  usertag?: string;
  hasValidToken: boolean;
  onConfirmed: () => void;
};

/** Drawn during the screen's pause, and not once more at its end. */
export const DetailsView = memo(function DetailsView(props: Props) {
  const { params, details, transaction, survey, usertag, hasValidToken, onConfirmed } = props;
  const navigation = useNavigation();
  const { data, insurer, isCancelled } = details;
  const { status } = data;
  const isRefunded = isCancelled && transaction?.status === 'refunded';
  const paid = (data.billingsettlementdate && transaction?.total_amount?.value) || 0;
  const reminderID = params.reminderID || data.reminderid;
  const bringsLetter = mustBringLetter(details);
  const chatData =
    data.lastMessage || hasValidToken ? chatOf(data, details.doctorData, details.patientData) : undefined;

  return (
    <>
      {details.hasNextSteps && <Steps details={details} />}
      <HealthUpdateArea
        {...data}
        token={getPatientToken(data)}
        appointmentDate={data.date}
        heading={
          !bringsLetter && (
            <BookingStatusText
              data={{ ...data, hmo: details.hmo }}
              fees={isRefunded ? undefined : amountOf(details, transaction)}
            />
          )
        }
      />
      <RefundRedemptionStatusText
        usedCardCoupon={isCancelled && Boolean(transaction?.redemption_codes.length)}
        refundedPayment={isRefunded}
      />
      {params.__fromSuccessfulBooking && <TooEarlyForLetter details={details} />}
      {bringsLetter && <BringLetter details={details} />}
      <RequirementsCard visit={data} />
      {reminderID ? (
        <AppointmentConfirmationReminderCard reminderID={reminderID} visit={data} onConfirmed={onConfirmed} />
      ) : null}
      <ConsultationSummaryCard
        {...details}
        clinicObj={details.clinic}
        paymentInstructions={details.bookingInstructions}
        checkoutTransaction={transaction}
        survey={survey}
      />
      <BelowTheFold>
        {status === 'Pending' && paid > 0 && <PaymentNote fee={paid} />}
        {(status === 'loapending' || status === 'loareject') && <CallUpdateComponent status={status} hmo={insurer} />}
        {!isCancelled && <RequestButtons params={params} details={details} chat={chatData} />}
        <InquiryNote
          heading={Language.get('txt1192')}
          subheading={Language.get('txt1193')}
          isSelectable
          onPress={() => navigation.navigate(DirectoryScreenNames.FAQItems, { usertag, chatData })}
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
