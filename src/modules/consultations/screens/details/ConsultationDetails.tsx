import { useNavigation } from '@react-navigation/native';

import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { openAppointments } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { isTransactionClosed } from '@/modules/wallet/selector/billItems';
import { Language } from '@/texts/Language';

import { ActiveSessionsBanner } from '../../components/ActiveSessionsBanner';
import { DetailsView } from './DetailsView';
import { PaymentView } from './PaymentView';
import { styles } from './styles';
import { type BillQuery, useBill } from './useBill';
import { useDetails } from './useDetails';

export function ConsultationDetails({
  route: { params: routeParams },
}: ScreenProps<'Flow__Appointments/ConsultationDetails'>) {
  const navigation = useNavigation();
  const { consultation, details, isReady, errorMessage, isStale, failure, refresh, ...detailsProps } =
    useDetails(routeParams);
  const billQuery = useBill({
    billId: details?.paywallEnabled ? details.data.billid : undefined,
    consultation,
    consultationFailure: failure,
    onSettled: refresh,
  });

  const handleBack = () => {
    if (routeParams.__fromSuccessfulBooking) openAppointments(getAppointmentId(routeParams.data));
    else navigation.goBack();
  };
  useBackKey(handleBack);

  const token = details?.data.token ?? routeParams.data.token;
  const callBanner = token ? <ActiveSessionsBanner token={token} style={styles.banner} /> : null;
  const screenProps = {
    headType: 'close',
    onPress: handleBack,
    ready: isReady,
    activityLoaderCacheID: 'consultationDetails',
  } as const;
  // If the bill is outdated, the patient may have paid already, so don't ask for a payment.
  const isBillOutdated = billQuery.hasFailed && !isTransactionClosed(billQuery.transaction);
  const isPaymentUnknown = isBillOutdated && (isStale || !!billQuery.transaction);
  const errorLine = (
    <ErrorLine
      billQuery={billQuery}
      isPaymentUnknown={!!details?.isPayable && isPaymentUnknown}
      isConsultationStale={isStale}
      onRetry={refresh}
    />
  );

  if (details?.isPayable) {
    return (
      <PaymentView
        screenProps={screenProps}
        callBanner={callBanner}
        errorLine={errorLine}
        routeParams={routeParams}
        details={details}
        billQuery={billQuery}
        isPaymentUnknown={isPaymentUnknown}
        onRefetch={refresh}
      />
    );
  }
  return (
    <PlainScreen
      {...screenProps}
      prerender
      title={isReady ? Language.get('txt486') : undefined}
      lastComponent={callBanner}
      scrollProps={{ contentContainerStyle: styles.content }}
    >
      {errorMessage && <ProblemNote message={errorMessage} onRetry={refresh} />}
      {!errorMessage && details && (
        <>
          {errorLine}
          <DetailsView
            {...detailsProps}
            routeParams={routeParams}
            details={details}
            transaction={billQuery.transaction}
          />
        </>
      )}
    </PlainScreen>
  );
}

type ErrorLineProps = {
  billQuery: BillQuery;
  /** True if neither the back end nor the payment gateway could confirm whether the patient has paid. */
  isPaymentUnknown: boolean;
  isConsultationStale: boolean;
  /** Fetches the consultation again, and then the bill. */
  onRetry: () => void;
};

function ErrorLine({ billQuery, isPaymentUnknown, isConsultationStale, onRetry }: ErrorLineProps) {
  if (isPaymentUnknown) return <LoadErrorLine contentName="Your payment status" onRetry={onRetry} />;
  if (isConsultationStale) {
    return <LoadErrorLine contentName="The latest changes to this consultation" onRetry={onRetry} />;
  }
  if (!billQuery.hasFailed) return null;
  const hasFetchedBill = !!billQuery.transaction;
  const contentName = hasFetchedBill ? 'The latest changes to this bill' : 'The payment details';
  return <LoadErrorLine contentName={contentName} onRetry={billQuery.refresh} />;
}
