import MicrophoneOff from '@tabler/icons/outline/microphone-off.svg';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';

import { useRTCSelector } from '../../../layer/contexts';
import { hasOtherParticipants } from '../../../layer/state';
import { services, type VideoProps } from '../../../services/services';

const { crimson, carrotOrange, mountainGreen, gray100, gray900 } = Theme.Colors.brand;

const aspectRatio = 1.8;

/** By the quality of the participant's network. */
const dotColors = ['white', crimson, crimson, carrotOrange, mountainGreen, mountainGreen];

export function ParticipantVideo(props: Omit<VideoProps, 'media'>) {
  const sdk = useRTCSelector((state) => state.room?.sdk);
  const media = useRTCSelector((state) => state.media[props.identity]);
  if (!sdk) return null;
  const { Video } = services[sdk]();
  return <Video {...props} media={media} />;
}

type Props = { identity: string; isFirst: boolean; containerStyle: ViewStyle };

export function ParticipantView({ identity, isFirst, containerStyle }: Props) {
  const info = useRTCSelector((state) => state.participantInfo[identity]);
  const media = useRTCSelector((state) => state.media[identity]);
  const isInGrid = useRTCSelector(hasOtherParticipants);
  const tag = { identity, name: info?.name || media?.userName || identity, hasAudio: Boolean(media?.hasAudio) };
  const isSmall = isInGrid && !isFirst;
  const { width } = useWindowDimensions();

  return (
    <View style={[styles.tile, containerStyle]}>
      {media?.hasVideo ? (
        <>
          <ParticipantVideo identity={identity} place={isInGrid ? 'grid' : 'single'} style={StyleSheet.absoluteFill} />
          <View style={styles.overVideo}>
            <ParticipantQuickInfo {...tag} type="dark" />
          </View>
        </>
      ) : info ? (
        <>
          <ColorAvatar
            avatarUser={{ name: info.name, profile_url: info.avatar }}
            size={isSmall ? 55 : Math.min(150, (0.75 * width) / aspectRatio)}
            textStyle={{ fontSize: isSmall ? 16 : 32 }}
          />
          <ParticipantQuickInfo {...tag} type="white" />
        </>
      ) : (
        <ActivityIndicator showLogo={false} />
      )}
      {isInGrid && media?.hasAudio && media.isSpeaking ? <View style={styles.speaking} /> : null}
    </View>
  );
}

type TagProps = { identity: string; name: string; hasAudio: boolean; type: 'white' | 'dark' };

function ParticipantQuickInfo({ identity, name, hasAudio, type }: TagProps) {
  const level = useRTCSelector((state) => state.networkQuality[identity] ?? 0);
  const color = type === 'white' ? gray900 : 'white';
  return (
    <View style={[styles.tag, styles[type]]}>
      <View style={[styles.dot, { backgroundColor: dotColors[level] }]} />
      <Text numberOfLines={1} allowFontScaling={false} xClass={['Label1', 'bold', 'flexShrink']} style={{ color }}>
        {name}
      </Text>
      {!hasAudio && (
        <View role="img" aria-label="Muted">
          <MicrophoneOff width={14} height={14} color={color} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    aspectRatio,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    overflow: 'hidden',
    backgroundColor: gray100,
  },
  overVideo: { position: 'absolute', top: 10, left: 10, right: 10, flexDirection: 'row' },
  speaking: { ...StyleSheet.absoluteFill, borderWidth: 3, borderColor: mountainGreen },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 12,
  },
  white: { backgroundColor: 'white' },
  dark: { backgroundColor: 'rgba(33, 33, 33, 0.5)' },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
