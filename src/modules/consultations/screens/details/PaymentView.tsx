import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Note } from '@/components/widgets/notes/Note';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import { PaymentTiles } from '@/modules/payments/components/PaymentTiles';
import { isTransactionBypassed, isTransactionClosed, isTransactionZeroed } from '@/modules/wallet/selector/billItems';
import {
  RedeemableSelectorBottomSheet,
  type RedeemableSelectorRef,
} from '@/modules/wallet/selector/RedeemableSelectorBottomSheet';
import { Language } from '@/texts/Language';

import { AnalyticsID } from '../../constants';
import type { ConsultationDetailsParams } from '../../routeNames';
import { BookingStatusText } from '../../status/BookingStatusText';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { BookingProgress } from './BookingProgress';
import { CancelButton } from './CancelButton';
import type { Details } from './createDetails';
import { styles } from './styles';
import { type BillQuery, getAmount, hasUnusedGiftCardValue } from './useBill';
import { usePayButton } from './usePayButton';

type Props = {
  screenProps: PlainScreenProps;
  callBanner: ReactNode;
  errorLine: ReactNode;
  routeParams: ConsultationDetailsParams;
  details: Details;
  billQuery: BillQuery;
  /** Whether the patient may have paid, but neither the back end nor the payment gateway could confirm it. */
  isPaymentUnknown: boolean;
  onRefetch: () => void;
};

export function PaymentView(props: Props) {
  const { screenProps, callBanner, errorLine, routeParams, details, billQuery, isPaymentUnknown, onRefetch } = props;
  const { data: consultation } = details;
  const { transaction } = billQuery;
  const redeemableSheetRef = useRef<RedeemableSelectorRef>(null);
  const payButton = usePayButton();

  // Check the bill itself, because the consultation can be outdated.
  const isBillClosed = isTransactionClosed(transaction);
  const isZeroed = isTransactionZeroed(transaction);
  const hasNothingToPay = isZeroed || isTransactionBypassed(transaction);
  const note = getBillNote(transaction);
  const isPayNowVisible = payButton.isPayButtonVisible && !isPaymentUnknown;

  const bottomArea = (
    <>
      {callBanner}
      {screenProps.ready && isBillClosed && (
        <BottomButton onlyPrimary primaryTitle="Refresh" onPressPrimary={onRefetch} />
      )}
      {screenProps.ready && !isBillClosed && (isPayNowVisible || hasNothingToPay) && (
        <BottomButton
          onlyPrimary
          primaryTitle={hasNothingToPay ? 'Continue' : Language.get('txt519')}
          primaryClass={hasNothingToPay ? 'btn001' : ['btn001', 'crimson']}
          primaryAnalyticsID={AnalyticsID.BookDoctorPayment_PayButton}
          isPrimaryLoading={billQuery.isChanging}
          onPressPrimary={hasNothingToPay ? billQuery.settle : payButton.scrollToPaymentMethods}
        />
      )}
    </>
  );

  return (
    <PlainScreen
      {...screenProps}
      title={Language.get('txt436')}
      lastComponent={bottomArea}
      scrollProps={{ ...payButton.scrollProps, contentContainerStyle: styles.content }}
    >
      <BookingProgress details={details} />
      {errorLine}
      {!isBillClosed && !isPaymentUnknown && (
        <BookingStatusText data={{ ...consultation, hmo: details.hmo }} fees={getAmount(details, transaction)} />
      )}
      {note && <Note textString={note} />}
      <ConsultationSummaryCard
        {...details}
        clinicObj={details.clinic}
        paymentInstructions={details.bookingInstructions}
        checkoutTransaction={transaction}
        isPaymentUnknown={isPaymentUnknown}
        onAddRedeemableSelected={() => redeemableSheetRef.current?.bottomSheetOpen()}
      />
      {!isBillClosed && <CancelButton routeConsultation={routeParams.data} fetchedConsultation={consultation} />}
      {!isZeroed && !isBillClosed && (
        <View onLayout={payButton.handlePaymentMethodsLayout} style={styles.paymentMethods}>
          <PaymentTiles
            transactionID={consultation.billid ?? ''}
            specialPaymentMethods={transaction?.metadata?.payment_methods}
            _oldBillURL={consultation.billurl || consultation.redirect_url}
            onRefetch={onRefetch}
            isBillChanging={billQuery.isChanging}
            runWithoutBillChanges={billQuery.runExclusively}
          />
        </View>
      )}
      <RedeemableSelectorBottomSheet
        ref={redeemableSheetRef}
        transactionObject={transaction}
        isPickingRedeemable={billQuery.isChanging}
        onRedeemableSelected={billQuery.addRedeemable}
        onRedeemableRemoved={billQuery.removeRedeemable}
      />
    </PlainScreen>
  );
}

function getBillNote(transaction: BillQuery['transaction']): string | undefined {
  if (isTransactionClosed(transaction)) {
    return `This transaction has already been ${transaction?.status}. Kindly refresh the screen to ensure that you have up to date information or feel free to reach out to our support team for further assistance.`;
  }
  if (hasUnusedGiftCardValue(transaction)) {
    return 'Just a quick note: your gift card is one-time use, and any leftover amount will not be stored. Are you sure you’d like to use it for this bill?';
  }
  return undefined;
}
