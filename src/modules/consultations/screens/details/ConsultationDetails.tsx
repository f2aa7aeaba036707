import { useNavigation } from '@react-navigation/native';

import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { openAppointments } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { isTransactionClosed } from '@/modules/wallet/selector/listing';
import { Language } from '@/texts/Language';

import { ActiveSessionsBanner } from '../../components/ActiveSessionsBanner';
import { DetailsView } from './DetailsView';
import { PaymentView } from './PaymentView';
import { styles } from './styles';
import { useBill } from './useBill';
import { useDetails } from './useDetails';

/** One request or appointment: its bill while that is open, else how it stands and what can be done about it. */
export function ConsultationDetails({ route: { params } }: ScreenProps<'Flow__Appointments/ConsultationDetails'>) {
  const navigation = useNavigation();
  const { record, details, ready, problem, isStale, failure, fetchAppointment, ...known } = useDetails(params);
  const bill = useBill(details?.paywallEnabled ? details.data.billid : undefined, record, failure, fetchAppointment);

  const backHandler = () => {
    if (params.__fromSuccessfulBooking) openAppointments(getAppointmentId(params.data));
    else navigation.goBack();
  };
  useBackKey(backHandler);

  const token = details?.data.token ?? params.data.token;
  const banner = token ? <ActiveSessionsBanner token={token} style={styles.banner} /> : null;
  // Who has just paid must not read that the bill is open.
  const mayBePaid = bill.hasFailed && !isTransactionClosed(bill.transaction) && (isStale || !!bill.transaction);
  const notice =
    details?.isPayable && mayBePaid ? (
      <LoadErrorLine contentName="Your payment status" onRetry={fetchAppointment} />
    ) : isStale ? (
      <LoadErrorLine contentName="The latest changes to this consultation" onRetry={fetchAppointment} />
    ) : (
      bill.hasFailed && (
        <LoadErrorLine
          contentName={bill.transaction ? 'The latest changes to this bill' : 'The payment details'}
          onRetry={bill.refresh}
        />
      )
    );
  const frame = {
    headType: 'close',
    onPress: backHandler,
    ready,
    activityLoaderCacheID: 'consultationDetails',
  } as const;

  if (details?.isPayable)
    return (
      <PaymentView {...{ frame, banner, notice, params, details, bill, mayBePaid }} onRefetch={fetchAppointment} />
    );
  return (
    <PlainScreen
      {...frame}
      prerender
      title={ready ? Language.get('txt486') : undefined}
      lastComponent={banner}
      scrollProps={{ contentContainerStyle: styles.content }}
    >
      {problem ? (
        <ProblemNote message={problem} onRetry={fetchAppointment} />
      ) : (
        details && (
          <>
            {notice}
            <DetailsView {...known} params={params} details={details} transaction={bill.transaction} />
          </>
        )
      )}
    </PlainScreen>
  );
}
