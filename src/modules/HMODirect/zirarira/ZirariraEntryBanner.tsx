import { useNavigation } from '@react-navigation/native';
import Person from '@tabler/icons/filled/user.svg';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { ScalingPanel } from '@/components/shadow/ScalingPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';

import { KnownHMOPartners } from '../constants';
import { getQueueText } from '../queueTexts';
import { ScreenNames } from '../routeNames';
import { useQueueRequest } from '../tracker/HMODirectProvider';
import { isTakenByDoctor, type QueueRequest } from '../tracker/QueueTracker';
import ZirariraLogo from './seal.svg';

type Props = {
  /** Shows the banner to patients without a membership, too. For them, the banner opens a demo. */
  demo?: boolean;
  /** By default, only patients with a membership see the banner. */
  overrideShow?: boolean;
  onPress?: () => void;
};

const partnerCode = KnownHMOPartners.zirarira;
const pollingPeriodMs = 10_000;
const borderColors = ['#B489FF', '#BD66C3', '#4A6DD4'] as const;
const purple = '#7357A4';

/**
 * Invites the patient to consult a doctor of the insurer. While the patient is waiting for the doctor's call, shows
 * their place in the queue. The home screen and the list of insurers (`HMODirectProviders`) show this banner.
 */
export function ZirariraEntryBanner({ demo: isDemoEnabled, overrideShow, onPress }: Props) {
  const navigation = useNavigation();
  const hasMembership = useAppSelector((state) => Boolean(state.HMODirect.memberships[partnerCode]?.length));
  const { requestToken, queueRequest, isStatusOutdated } = useQueueRequest({ partnerCode, pollingPeriodMs });

  const isVisibleWithoutDemo = overrideShow ?? hasMembership;
  if (!isDemoEnabled && !isVisibleWithoutDemo) return null;
  // Members join the real queue. Other patients can try a demo, which books nothing.
  const shouldOpenDemo = isDemoEnabled && !hasMembership;
  const openQueue = () => {
    const params = { partnercode: partnerCode, demo: shouldOpenDemo };
    if (requestToken) navigation.navigate(ScreenNames.waitingScreen, params);
    else navigation.navigate(ScreenNames.bookingScreen, params);
  };
  return (
    <ScalingPanel onPress={onPress ?? openQueue} style={styles.panel}>
      <LinearGradient colors={borderColors} start={[0, 0]} end={[1, 1]} style={styles.border}>
        <View style={styles.content}>
          <ZirariraLogo aria-hidden width={54} height={54} />
          <View style={styles.texts}>
            {requestToken ? (
              <QueueStatus queueRequest={queueRequest} isStatusOutdated={isStatusOutdated} />
            ) : (
              <InsurerSlogan />
            )}
          </View>
        </View>
      </LinearGradient>
    </ScalingPanel>
  );
}

const InsurerSlogan = () => (
  <>
    <Text xClass="Title3" style={styles.title}>
      Rera Doduva
    </Text>
    <Text xClass="Body3">Zirarira para sa tanang Sugbaonon, para sa malingawong kinabuhi</Text>
  </>
);

type StatusProps = { queueRequest?: QueueRequest; isStatusOutdated: boolean };

function QueueStatus({ queueRequest, isStatusOutdated }: StatusProps) {
  const patientFirstName = queueRequest?.firstname;
  return (
    <>
      <View style={styles.row}>
        <View style={styles.greenDot} />
        <Text xClass={['Body2', 'flex']} style={styles.queueText}>
          {getQueueText(queueRequest, { isStatusOutdated })}
        </Text>
      </View>
      {isTakenByDoctor(queueRequest) && <Text xClass="Body3">The doctor will call you shortly...</Text>}
      {!!patientFirstName && (
        <View style={styles.row}>
          <Person aria-hidden width={14} height={14} color={purple} />
          <Text xClass="Body3">{patientFirstName}</Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  panel: { padding: 0, borderRadius: 12, boxShadow: [] },
  border: { width: '100%', padding: 1.5, borderRadius: 12 },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 11,
    backgroundColor: 'white',
  },
  texts: { flex: 1, gap: 4 },
  title: { color: purple },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  greenDot: {
    width: 8,
    height: 8,
    margin: 3,
    borderRadius: 4,
    backgroundColor: Theme.Colors.brand.mountainGreen,
    boxShadow: '0 0 0 3px #25CA8533',
  },
  queueText: { color: '#009B59' },
});
