import { useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import type { ConsultedDoctor } from '../../types';

const avatarSide = 108;

/** It stays behind and fades as the page scrolls over it. */
export function DoctorBand({ doctor, scrolled }: { doctor?: ConsultedDoctor; scrolled: Animated.Value }) {
  const { height } = useWindowDimensions();
  const [ownHeight, setOwnHeight] = useState(avatarSide);
  const follow = (inputRange: number[], outputRange: number[]) =>
    scrolled.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const opacity = follow([0, 0.7 * ownHeight], [1, 0]);
  const translateY = follow([0, 0.7 * height, height], [0, 0.3 * height, 0.7 * height]);
  const { avatar, gender } = userMaker(doctor);

  return (
    <Animated.View
      style={[styles.band, { opacity, transform: [{ translateY }] }]}
      onLayout={({ nativeEvent }) => setOwnHeight(nativeEvent.layout.height)}
    >
      <DoctorAvatar avatar_url={avatar} gender={gender} style={styles.avatar} />
      <Text role="heading" xClass={['Title1', 'textCenter']}>
        {doctor?.displayname}
      </Text>
      <Text xClass={['Body1', 'textCenter']}>{doctor?.mainspecialty}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', gap: 2, padding: 16 },
  avatar: { width: avatarSide, height: avatarSide, marginBottom: 8 },
});
