import { useNavigation } from '@react-navigation/native';
import Camera from '@tabler/icons/filled/video.svg';
import Chevron from '@tabler/icons/outline/chevron-right.svg';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useRTCSelector } from '@/modules/calls/videoCall/contexts';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { joinCall } from '../navigation';

type Props = {
  /** The token of the patient record that the screen shows. */
  token?: string;
  style?: StyleProp<ViewStyle>;
  /** Shown if there is no banner. */
  children?: ReactNode;
};

const gradientColors = ['#24C984', '#00B262'] as const;

/** Lets the patient return to an ongoing online consultation. */
export function ActiveSessionsBanner({ token, style, children }: Props) {
  const isInCall = useRTCSelector((state) => state.connectionState !== 'DISCONNECTED');
  const isBannerVisible = useAppSelector((state) => shouldShowBanner(state, token));
  return isBannerVisible ? <Banner isInCall={isInCall} style={style} /> : children;
}

function shouldShowBanner({ Account, Call, DoctorPatientsList }: RootState, shownRecordToken?: string): boolean {
  const { activeSessionsList: ongoingCalls, calls: callsOnThisPhone } = Call;
  const [firstCall] = ongoingCalls;
  const hasPatientRecords = Account.details.validTokenObjects.length > 0;
  if (!firstCall || !hasPatientRecords) return false;
  const hasSeveralCalls = ongoingCalls.length > 1;
  if (hasSeveralCalls) return true;

  // A single call has no banner while it is ringing, because the patient answers it on another screen.
  const isRinging = callsOnThisPhone.some(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);
  if (isRinging) return false;
  // On the screen of a patient record, assume that the call belongs to this record.
  const recordToken = shownRecordToken || firstCall.token || '';
  // The banner of a single call shows the doctor's name, which is only known for stored patient records.
  const isDoctorNameKnown = Boolean(DoctorPatientsList.data[recordToken]);
  return isDoctorNameKnown;
}

function Banner({ isInCall, style }: { isInCall: boolean; style: Props['style'] }) {
  const navigation = useNavigation();
  const ongoingCalls = useAppSelector((state) => state.Call.activeSessionsList);
  const [firstCall] = ongoingCalls;
  const hasSeveralCalls = ongoingCalls.length > 1;
  const { doctor } = useDoctorAndPatient(firstCall?.token);
  const title = hasSeveralCalls
    ? Language.get('txt893')
    : Language.get('txt646__stringOnly', { strings: [doctor?.name ?? ''] });
  const handlePress = () => {
    if (hasSeveralCalls) navigation.navigate('Flow__Calls/Sessions', { showType: 'active' });
    else if (!isInCall) joinCall(firstCall);
  };

  return (
    <Touchable onPress={handlePress} style={style}>
      <LinearGradient colors={gradientColors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.banner}>
        <View style={[styles.icon, hasSeveralCalls && styles.cameraIcon]}>
          {hasSeveralCalls ? (
            <Camera aria-hidden width={16} height={16} color={gradientColors[1]} />
          ) : (
            <DoctorAvatar size="smaller" noBorder avatar_url={userMaker(doctor).avatar} />
          )}
        </View>
        <Text numberOfLines={1} xClass={['Body2', 'white', 'flex']} style={styles.title}>
          {title}
        </Text>
        <Chevron aria-hidden width={18} height={18} color="white" />
      </LinearGradient>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 10,
    borderRadius: 10,
  },
  icon: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: Theme.Colors.brand.ghostWhite,
  },
  cameraIcon: { borderWidth: 1, borderColor: Theme.Colors.brand.gray100, backgroundColor: 'white' },
  title: { fontSize: 15, textShadowColor: '#07BA6F', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 1 },
});
