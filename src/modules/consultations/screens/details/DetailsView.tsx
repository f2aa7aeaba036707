import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { Note } from '@/components/widgets/notes/Note';
import { philippineToday } from '@/core/clock';
import { toPhil, toPhilMoment } from '@/core/dates/philippineTime';
import { useModalController } from '@/core/modalStack/contexts';
import { DirectoryScreenNames } from '@/core/screenNames';
import { InquiryNote } from '@/modules/doctors/components/InquiryNote';
import type { Survey } from '@/modules/feedback/replies';
import { HealthUpdateArea } from '@/modules/healthRecords/components/HealthUpdateArea';
import { PaymentNote } from '@/modules/payments/components/PaymentNote';
import type { CheckoutTransaction } from '@/modules/payments/replies';
import { RefundRedemptionStatusText } from '@/modules/wallet/components/RefundRedemptionStatusText';
import { Language } from '@/texts/Language';

import { getCancelParams } from '../../bookingSteps';
import { CallComponent, CallUpdateComponent } from '../../components/hotline';
import { cancelRequestModal } from '../../components/ModalCancelRequest';
import { RequirementsCard } from '../../components/RequirementsCard';
import { TestCallBanner } from '../../components/TestCallBanner';
import { cancelledStatuses } from '../../constants';
import { tokenOf } from '../../readers';
import { AppointmentConfirmationReminderCard } from '../../reminder/AppointmentConfirmationReminderCard';
import type { ConsultationDetailsParams } from '../../routeNames';
import { BookingStatusText } from '../../status/BookingStatusText';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { chatOf, openChat } from '../../ways';
import { Steps } from './Steps';
import type { Details } from './setUp';
import { styles } from './styles';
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
  const modals = useModalController();
  const { data, insurer, isCompleteLOA } = details;
  const { status, paymentmode, virtualconsult } = data;
  const isJustBooked = params.__fromSuccessfulBooking;
  const isCancelled = cancelledStatuses.includes(status);
  const isPending = status === 'Pending';
  const isCancellable = isPending || status === 'loapending';
  const isPaid = Boolean(data.billingsettlementdate);
  const isRefunded = isCancelled && transaction?.status === 'refunded';
  const total = transaction?.total_amount?.value ?? 0;
  const reminderID = params.reminderID || data.reminderid;
  const bringsLetter = mustBringLetter(details);
  const chatData =
    data.lastMessage || hasValidToken ? chatOf(data, details.doctorData, details.patientData) : undefined;

  const onCancelAppointment = () => {
    if (!isCancellable) return modals.push(cancelRequestModal);
    navigation.navigate(
      'FormScreen',
      { formType: 'AppointmentCancellation', ...getCancelParams(params.data, data) },
      { pop: true },
    );
  };
  const goToFAQScreen = () => navigation.navigate(DirectoryScreenNames.FAQItems, { usertag, chatData });

  return (
    <>
      {isJustBooked && (paymentmode === 'direct' || (paymentmode === 'HMO' && !virtualconsult && !isCompleteLOA)) && (
        <Steps details={details} />
      )}
      <HealthUpdateArea
        {...data}
        token={tokenOf(data)}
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
      {isJustBooked && isTooEarlyForLetter(details) && (
        <Note textString={Language.get('txt1119', { strings: [`${insurer?.maxappointmentdays} days`] })} />
      )}
      {bringsLetter && (
        <>
          <View style={styles.group}>
            <Text role="heading" xClass="textCenter">
              {Language.get('txt441', { strings: [data.hmo] })}
            </Text>
            <Text xClass="textCenter">{Language.get('txt442', { strings: [toPhil(data.date, 'MMMM DD, YYYY')] })}</Text>
          </View>
          <CallComponent hmo={insurer} />
        </>
      )}
      {data.requirements && (
        <RequirementsCard requirements={data.requirements} _requirementsInfo={data._requirementsInfo} />
      )}
      {reminderID ? (
        <AppointmentConfirmationReminderCard
          reminderID={reminderID}
          appointmentDate={data.date}
          onConfirmed={onConfirmed}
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
        {isPending && isPaid && total > 0 && <PaymentNote fee={total} />}
        {(status === 'loapending' || status === 'loareject') && <CallUpdateComponent status={status} hmo={insurer} />}
        {!isCancelled && (
          <View style={styles.buttons}>
            {!isJustBooked && (
              <Button
                xClass={isCancellable ? 'btn004Unselected' : 'btn004Disabled'}
                style={styles.half}
                title={Language.get('txt650')}
                onPress={onCancelAppointment}
              />
            )}
            <Button
              xClass={chatData ? 'btn004Unselected' : 'btn004Disabled'}
              style={styles.half}
              title={Language.get('txt651')}
              disabled={!chatData}
              onPress={() => openChat(chatData)}
            />
          </View>
        )}
        <InquiryNote
          heading={Language.get('txt1192')}
          subheading={Language.get('txt1193')}
          isSelectable
          onPress={goToFAQScreen}
        />
        {virtualconsult && !isCancelled && !isPending && status !== 'loapending' && !isJustBooked && (
          <>
            <DashDivider />
            <TestCallBanner />
          </>
        )}
      </BelowTheFold>
    </>
  );
});

function mustBringLetter({ data, insurer, isCompleteLOA }: Details): boolean {
  const { status, virtualconsult, loaverificationstatus, loarequeststatus } = data;
  if (!insurer || virtualconsult || isCompleteLOA || status === 'loapending' || cancelledStatuses.includes(status))
    return false;
  return !loaverificationstatus || !loarequeststatus;
}

/** An insurer gives its letter through the app only for a visit within the next so many days. */
function isTooEarlyForLetter({ data, insurer }: Details): boolean {
  if (data.virtualconsult || !data.date || !insurer?.requestloa || insurer.maxappointmentdays === undefined)
    return false;
  return toPhilMoment(data.date).isAfter(philippineToday().add(insurer.maxappointmentdays, 'day'), 'day');
}
