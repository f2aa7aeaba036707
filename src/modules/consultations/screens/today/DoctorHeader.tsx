import { useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import type { ConsultedDoctor } from '../../types';

const avatarSize = 108;

export function DoctorHeader({ doctor, scrollOffset }: { doctor?: ConsultedDoctor; scrollOffset: Animated.Value }) {
  const { height: windowHeight } = useWindowDimensions();
  const [headerHeight, setHeaderHeight] = useState(avatarSize);
  const fadeOutDistance = 0.7 * headerHeight;
  const opacity = scrollOffset.interpolate({
    inputRange: [0, fadeOutDistance],
    outputRange: [1, 0],
    extrapolate: 'clamp',
  });
  // Parallax: the header scrolls more slowly than the content. After 70% of the window's height, the header has faded
  // out, so its speed no longer matters.
  const translateY = scrollOffset.interpolate({
    inputRange: [0, 0.7 * windowHeight, windowHeight],
    outputRange: [0, 0.3 * windowHeight, 0.7 * windowHeight],
    extrapolate: 'clamp',
  });
  const { avatar, gender } = userMaker(doctor);

  return (
    <Animated.View
      style={[styles.header, { opacity, transform: [{ translateY }] }]}
      onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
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
  header: { alignItems: 'center', gap: 2, padding: 16 },
  avatar: { width: avatarSize, height: avatarSize, marginBottom: 8 },
});
