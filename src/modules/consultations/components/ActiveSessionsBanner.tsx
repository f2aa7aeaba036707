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
import { useRTCSelector } from '@/modules/calls/layer/contexts';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { joinCall } from '../navigation';

type Props = {
  /** The patient record that the screen is about. */
  token?: string;
  style?: StyleProp<ViewStyle>;
  /** Shown while there is no banner. */
  children?: ReactNode;
};

const green = ['#24C984', '#00B262'] as const;

/** Leads back into an online consultation that is under way. */
export function ActiveSessionsBanner({ token, style, children }: Props) {
  const isIdle = useRTCSelector((state) => state.connectionState === 'DISCONNECTED');
  const isShown = useAppSelector((state) => shouldShowBanner(state, token));
  return isShown ? <Banner canJoin={isIdle} style={style} /> : children;
}

/** A call that rings is answered on its own screen. */
function shouldShowBanner({ Account, Call, DoctorPatientsList }: RootState, ownToken?: string): boolean {
  const [session, second] = Call.activeSessionsList;
  if (!session || !Account.details.validTokenObjects.length) return false;
  if (second) return true;
  const isRinging = Call.calls.some(({ _STATUS }) => _STATUS === CALL_CONSTANTS.RINGING);
  return !isRinging && Boolean(DoctorPatientsList.data[ownToken || session.token || '']);
}

function Banner({ canJoin, style }: { canJoin: boolean; style: Props['style'] }) {
  const navigation = useNavigation();
  const [session, second] = useAppSelector((state) => state.Call.activeSessionsList);
  const { doctor } = useDoctorAndPatient(session?.token);
  const open = () => {
    if (second) navigation.navigate('Flow__Calls/Sessions', { showType: 'active' });
    else if (canJoin) joinCall(session);
  };

  return (
    <Touchable onPress={open} style={style}>
      <LinearGradient colors={green} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.strip}>
        <View style={[styles.ring, second && styles.disc]}>
          {second ? (
            <Camera aria-hidden width={16} height={16} color={green[1]} />
          ) : (
            <DoctorAvatar size="smaller" noBorder avatar_url={userMaker(doctor).avatar} />
          )}
        </View>
        <Text numberOfLines={1} xClass={['Body2', 'white', 'flex']} style={styles.words}>
          {second ? Language.get('txt893') : Language.get('txt646__stringOnly', { strings: [doctor?.name ?? ''] })}
        </Text>
        <Chevron aria-hidden width={18} height={18} color="white" />
      </LinearGradient>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingHorizontal: 10, borderRadius: 10 },
  ring: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: Theme.Colors.brand.ghostWhite,
  },
  disc: { borderWidth: 1, borderColor: Theme.Colors.brand.gray100, backgroundColor: 'white' },
  words: { fontSize: 15, textShadowColor: '#07BA6F', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 1 },
});
