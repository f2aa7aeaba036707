import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { NotificationBadge } from '@/components/widgets/NotificationBadge';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { babyBookEventLogger } from '../../analytics/loggers';
import { formatAgeParameter } from '../../analytics/widgetParameters';
import type { Baby } from '../../babies/babies';
import { selectBaby } from '../../babies/selection';
import { useBabies } from '../../babies/useBabies';
import { useDoctorFromToken } from '../../babies/useDoctorFromToken';
import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { PulseAnimation } from './animations';

type Props = ScrollVisibility & { style?: StyleProp<ViewStyle> };

/** The doctor invites a parent who has not opened the baby book yet. */
export function OnboardingBanner(props: Props) {
  const [baby] = useBabies().babies;
  const { selectedBaby } = useSelectedBaby();
  return baby && !selectedBaby ? <Invitation {...props} baby={baby} /> : null;
}

function Invitation({ baby, style, ...sight }: Props & { baby: Baby }) {
  const navigation = useNavigation();
  const parent = useAppSelector((state) => state.Account.details.firstname);
  const { doctor } = useDoctorFromToken(baby.token);
  const name = usePatientName(baby, 'firstName');
  const { viewRef, isSeen } = useIsElemVisibleInScrollView(sight);
  const parameters = { token: baby.token, gender: baby.gender, age: formatAgeParameter(baby.ageStringInMonths) };

  const logSeen = useEffectEvent(() => babyBookEventLogger('onboarding_home_load', parameters));
  useEffect(() => {
    if (isSeen) logSeen();
  }, [isSeen]);

  function open() {
    babyBookEventLogger('onboarding_home_tapped', parameters);
    selectBaby(baby.id);
    navigation.setParams({ onboarding: true } as never);
    navigation.navigate(ScreenNames.profileDashboard, { onboarding: true, source: 'onboarding' });
  }

  return (
    <View ref={viewRef} collapsable={false} style={style}>
      <Touchable onPress={open} style={styles.strip}>
        <View aria-hidden>
          <DoctorAvatar size="larger" avatar_url={userMaker(doctor).avatar} style={styles.avatar} />
          <PulseView pulses={Boolean(isSeen)}>
            <NotificationBadge count={1} noBorder />
          </PulseView>
        </View>
        <View style={styles.words}>
          <Text xClass={['Body2', 'white']} numberOfLines={1}>
            {doctor?.displayname}
          </Text>
          <Text xClass={['Body3', 'white']}>
            {`Hi ${parent ?? ''}, I want to introduce you to ${name || 'your baby'}'s baby book.`}
          </Text>
        </View>
      </Touchable>
    </View>
  );
}

/** Pulses once each time that `pulses` turns true. */
function PulseView({ pulses, children }: { pulses: boolean; children: ReactNode }) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!pulses) return;
    const pulse = PulseAnimation.notificationBadge(scale);
    pulse.start();
    return () => {
      pulse.stop();
      scale.setValue(1);
    };
  }, [pulses, scale]);
  return <Animated.View style={[styles.badge, { transform: [{ scale }] }]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 16,
    paddingHorizontal: 20,
    backgroundColor: Theme.Colors.brand.dodgerblue,
  },
  avatar: { borderColor: 'white' },
  badge: { position: 'absolute', top: 1, right: -2 },
  words: { flex: 1, gap: 4 },
});
