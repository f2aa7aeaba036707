import { useNavigation } from '@react-navigation/native';

import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { openTab } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { ActiveSessionsBanner } from '../../components/ActiveSessionsBanner';
import { DetailsView } from './DetailsView';
import { PaymentView } from './PaymentView';
import { styles } from './styles';
import { useBill } from './useBill';
import { useConsultation } from './useConsultation';

/** One request or appointment: its bill while that is open, else how it stands and what can be done about it. */
export function ConsultationDetails({ route: { params } }: ScreenProps<'Flow__Appointments/ConsultationDetails'>) {
  const navigation = useNavigation();
  const { record, details, ready, problem, fetchAppointment, ...known } = useConsultation(params);
  const bill = useBill(details?.paywallEnabled ? record : undefined, fetchAppointment);

  const backHandler = () => {
    if (params.__fromSuccessfulBooking) openTab('Tabbed/Doctors', { screen: 'Flow__Doctors/Appointments' });
    else navigation.goBack();
  };
  useBackKey(backHandler);

  const token = details?.data.token ?? params.data.token;
  const banner = token ? <ActiveSessionsBanner token={token} style={styles.banner} /> : null;
  const frame = {
    headType: 'close',
    onPress: backHandler,
    ready,
    activityLoaderCacheID: 'consultationDetails',
  } as const;

  if (details?.isPayable)
    return <PaymentView frame={frame} banner={banner} details={details} bill={bill} onRefetch={fetchAppointment} />;
  return (
    <PlainScreen
      {...frame}
      drawAhead
      title={ready ? Language.get('txt486') : undefined}
      lastComponent={banner}
      scrollProps={{ contentContainerStyle: styles.content }}
    >
      {problem ? (
        <ProblemNote message={problem} onRetry={fetchAppointment} />
      ) : (
        details && <DetailsView {...known} params={params} details={details} transaction={bill.transaction} />
      )}
    </PlainScreen>
  );
}
