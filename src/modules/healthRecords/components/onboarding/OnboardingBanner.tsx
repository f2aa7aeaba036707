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

/** Invites parents to open the baby book for the first time. */
export function OnboardingBanner(props: Props) {
  const [firstBaby] = useBabies().babies;
  const { selectedBaby } = useSelectedBaby();
  const hasOpenedBabyBook = !!selectedBaby;
  if (!firstBaby || hasOpenedBabyBook) return null;
  return <Invitation {...props} baby={firstBaby} />;
}

function Invitation({ baby, style, ...scrollVisibility }: Props & { baby: Baby }) {
  const navigation = useNavigation();
  const parentName = useAppSelector((state) => state.Account.details.firstname);
  const { doctor } = useDoctorFromToken(baby.token);
  const babyName = usePatientName(baby, 'firstName');
  const { viewRef, isSeen } = useIsElemVisibleInScrollView(scrollVisibility);
  const eventParams = { token: baby.token, gender: baby.gender, age: formatAgeParameter(baby.ageStringInMonths) };

  const logView = useEffectEvent(() => babyBookEventLogger('onboarding_home_load', eventParams));
  useEffect(() => {
    if (isSeen) logView();
  }, [isSeen]);

  function openBabyBook() {
    babyBookEventLogger('onboarding_home_tapped', eventParams);
    selectBaby(baby.id);
    // With this param, the home screen shows the baby's card with an animation when the user returns.
    navigation.setParams({ onboarding: true } as never);
    navigation.navigate(ScreenNames.profileDashboard, { onboarding: true, source: 'onboarding' });
  }

  return (
    <View ref={viewRef} collapsable={false} style={style}>
      <Touchable onPress={openBabyBook} style={styles.banner}>
        <View aria-hidden>
          <DoctorAvatar size="larger" avatar_url={userMaker(doctor).avatar} style={styles.avatar} />
          <PulseView isOnScreen={Boolean(isSeen)}>
            <NotificationBadge count={1} noBorder />
          </PulseView>
        </View>
        <View style={styles.texts}>
          <Text xClass={['Body2', 'white']} numberOfLines={1}>
            {doctor?.displayname}
          </Text>
          <Text xClass={['Body3', 'white']}>
            {`Hi ${parentName ?? ''}, I want to introduce you to ${babyName || 'your baby'}'s baby book.`}
          </Text>
        </View>
      </Touchable>
    </View>
  );
}

function PulseView({ isOnScreen, children }: { isOnScreen: boolean; children: ReactNode }) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!isOnScreen) return;
    const pulseAnimation = PulseAnimation.notificationBadge(scale);
    pulseAnimation.start();
    return () => {
      pulseAnimation.stop();
      scale.setValue(1);
    };
  }, [isOnScreen, scale]);
  return <Animated.View style={[styles.badge, { transform: [{ scale }] }]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 16,
    paddingHorizontal: 20,
    backgroundColor: Theme.Colors.brand.dodgerblue,
  },
  avatar: { borderColor: 'white' },
  badge: { position: 'absolute', top: 1, right: -2 },
  texts: { flex: 1, gap: 4 },
});
