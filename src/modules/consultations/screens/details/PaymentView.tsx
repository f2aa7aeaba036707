import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Note } from '@/components/widgets/notes/Note';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { PlainScreenProps } from '@/core/screen/PlainScreen.types';
import { PaymentTiles } from '@/modules/payments/components/PaymentTiles';
import { isTransactionBypassed, isTransactionClosed, isTransactionZeroed } from '@/modules/wallet/selector/listing';
import {
  RedeemableSelectorBottomSheet,
  type RedeemableSelectorRef,
} from '@/modules/wallet/selector/RedeemableSelectorBottomSheet';
import { Language } from '@/texts/Language';

import { AnalyticsID } from '../../constants';
import type { ConsultationDetailsParams } from '../../routeNames';
import { BookingStatusText } from '../../status/BookingStatusText';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { CancelButton } from './CancelButton';
import { Steps } from './Steps';
import type { Details } from './setUp';
import { styles } from './styles';
import { amountOf, type Bill, hasExcessGiftCard } from './useBill';
import { usePayButton } from './usePayButton';

type Props = {
  frame: PlainScreenProps;
  banner: ReactNode;
  notice: ReactNode;
  params: ConsultationDetailsParams;
  details: Details;
  bill: Bill;
  mayBePaid: boolean;
  onRefetch: () => void;
};

export function PaymentView({ frame, banner, notice, params, details, bill, mayBePaid, onRefetch }: Props) {
  const { data } = details;
  const { transaction } = bill;
  const sheet = useRef<RedeemableSelectorRef>(null);
  const { payNowVisible, scrollProps, onTilesLayout, scrollToTiles } = usePayButton();

  // The record may not tell of it yet.
  const isClosed = isTransactionClosed(transaction);
  const isZeroed = isTransactionZeroed(transaction);
  const isCovered = isZeroed || isTransactionBypassed(transaction);
  const note = noteOn(transaction);

  const bottom = (
    <>
      {banner}
      {frame.ready && isClosed && <BottomButton onlyPrimary primaryTitle="Refresh" onPressPrimary={onRefetch} />}
      {frame.ready && !isClosed && ((payNowVisible && !mayBePaid) || isCovered) && (
        <BottomButton
          onlyPrimary
          primaryTitle={isCovered ? 'Continue' : Language.get('txt519')}
          primaryClass={isCovered ? 'btn001' : ['btn001', 'crimson']}
          primaryAnalyticsID={AnalyticsID.BookDoctorPayment_PayButton}
          isPrimaryLoading={bill.isBusy}
          onPressPrimary={isCovered ? bill.settle : scrollToTiles}
        />
      )}
    </>
  );

  return (
    <PlainScreen
      {...frame}
      title={Language.get('txt436')}
      lastComponent={bottom}
      scrollProps={{ ...scrollProps, contentContainerStyle: styles.content }}
    >
      <Steps details={details} />
      {notice}
      {!isClosed && !mayBePaid && (
        <BookingStatusText data={{ ...data, hmo: details.hmo }} fees={amountOf(details, transaction)} />
      )}
      {note && <Note textString={note} />}
      <ConsultationSummaryCard
        {...details}
        clinicObj={details.clinic}
        paymentInstructions={details.bookingInstructions}
        checkoutTransaction={transaction}
        mayBePaid={mayBePaid}
        onAddRedeemableSelected={() => sheet.current?.bottomSheetOpen()}
      />
      {!isClosed && <CancelButton params={params} record={data} />}
      {!isZeroed && !isClosed && (
        <View onLayout={onTilesLayout} style={styles.tiles}>
          <PaymentTiles
            transactionID={data.billid ?? ''}
            specialPaymentMethods={transaction?.metadata?.payment_methods}
            _oldBillURL={data.billurl || data.redirect_url}
            onRefetch={onRefetch}
            isBillChanging={bill.isBusy}
            whileBillStays={bill.change}
          />
        </View>
      )}
      <RedeemableSelectorBottomSheet
        ref={sheet}
        transactionObject={transaction}
        isPickingRedeemable={bill.isBusy}
        onRedeemableSelected={bill.addRedeemableWithRemoval}
        onRedeemableRemoved={bill.removeRedeemable}
      />
    </PlainScreen>
  );
}

function noteOn(transaction: Bill['transaction']): string | undefined {
  if (isTransactionClosed(transaction)) {
    return `This transaction has already been ${transaction?.status}. Kindly refresh the screen to ensure that you have up to date information or feel free to reach out to our support team for further assistance.`;
  }
  if (hasExcessGiftCard(transaction)) {
    return 'Just a quick note: your gift card is one-time use, and any leftover amount will not be stored. Are you sure you’d like to use it for this bill?';
  }
  return undefined;
}
