import { useNavigation } from '@react-navigation/native';
import Person from '@tabler/icons/filled/user.svg';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { ScalingPanel } from '@/components/shadow/ScalingPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';

import { KnownHMOPartners } from '../constants';
import { queueLine } from '../queueTexts';
import { ScreenNames } from '../routeNames';
import { useQueueRequest } from '../tracker/HMODirectProvider';
import { isTaken, type RequestRecord } from '../tracker/Tracker';
import Seal from './seal.svg';

type Props = {
  /** Shows it to everybody, and books nothing for who isn't a member. */
  demo?: boolean;
  /** Decides in place of the membership whether it shows. */
  overrideShow?: boolean;
  onPress?: () => void;
};

const partnerCode = KnownHMOPartners.zirarira;
const rim = ['#B489FF', '#BD66C3', '#4A6DD4'] as const;
const purple = '#7357A4';

/** Invites a member to consult, and tells one who waits how far it is. */
export function ZirariraEntryBanner({ demo, overrideShow, onPress }: Props) {
  const navigation = useNavigation();
  const isMember = useAppSelector((state) => Boolean(state.HMODirect.memberships[partnerCode]?.length));
  const { requestToken, record, isStale } = useQueueRequest(partnerCode, 10_000);

  if (!(overrideShow ?? isMember) && !demo) return null;
  const road = { partnercode: partnerCode, demo: demo && !isMember };
  const open = () =>
    requestToken
      ? navigation.navigate(ScreenNames.waitingScreen, road)
      : navigation.navigate(ScreenNames.bookingScreen, road);
  return (
    <ScalingPanel onPress={onPress ?? open} style={styles.panel}>
      <LinearGradient colors={rim} start={[0, 0]} end={[1, 1]} style={styles.rim}>
        <View style={styles.face}>
          <Seal aria-hidden width={54} height={54} />
          <View style={styles.words}>{requestToken ? <Place record={record} isOld={isStale} /> : <Invitation />}</View>
        </View>
      </LinearGradient>
    </ScalingPanel>
  );
}

const Invitation = () => (
  <>
    <Text xClass="Title3" style={styles.title}>
      Rera Doduva
    </Text>
    <Text xClass="Body3">Zirarira para sa tanang Sugbaonon, para sa malingawong kinabuhi</Text>
  </>
);

const Place = ({ record, isOld }: { record?: RequestRecord; isOld: boolean }) => (
  <>
    <View style={styles.line}>
      <View style={styles.dot} />
      <Text xClass={['Body2', 'flex']} style={styles.live}>
        {queueLine(record, isOld)}
      </Text>
    </View>
    {isTaken(record) && <Text xClass="Body3">The doctor will call you shortly...</Text>}
    {!!record?.firstname && (
      <View style={styles.line}>
        <Person aria-hidden width={14} height={14} color={purple} />
        <Text xClass="Body3">{record.firstname}</Text>
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  panel: { padding: 0, borderRadius: 12, boxShadow: [] },
  rim: { width: '100%', padding: 1.5, borderRadius: 12 },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 11,
    backgroundColor: 'white',
  },
  words: { flex: 1, gap: 4 },
  title: { color: purple },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: {
    width: 8,
    height: 8,
    margin: 3,
    borderRadius: 4,
    backgroundColor: Theme.Colors.brand.mountainGreen,
    boxShadow: '0 0 0 3px #25CA8533',
  },
  live: { color: '#009B59' },
});
