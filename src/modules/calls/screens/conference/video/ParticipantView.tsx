import MicrophoneOff from '@tabler/icons/outline/microphone-off.svg';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';

import { useRTCSelector } from '../../../videoCall/contexts';
import { hasOtherParticipants } from '../../../videoCall/state';
import { loadVideoService, type VideoProps } from '../../../videoServices/videoServices';

const { crimson, carrotOrange, mountainGreen, gray100, gray900 } = Theme.Colors.brand;

const aspectRatio = 1.8;
const maxAvatarSize = 150;
const smallAvatar = { size: 55, fontSize: 16 };

/** The colours by network quality, from 0 for no connection to 5 for the best quality. */
const networkQualityColors = ['white', crimson, crimson, carrotOrange, mountainGreen, mountainGreen];

export function ParticipantVideo({ identity, layout, style }: Omit<VideoProps, 'media'>) {
  const serviceName = useRTCSelector((state) => state.room?.serviceName);
  const media = useRTCSelector((state) => state.media[identity]);
  if (!serviceName) return null;
  const { Video } = loadVideoService(serviceName);
  return <Video identity={identity} layout={layout} style={style} media={media} />;
}

type Props = {
  /** The participant's user id. */
  identity: string;
  /** The first participant has a larger avatar. */
  isFirst: boolean;
  containerStyle: ViewStyle;
};

export function ParticipantView({ identity, isFirst, containerStyle }: Props) {
  const participantInfo = useRTCSelector((state) => state.participantInfo[identity]);
  const media = useRTCSelector((state) => state.media[identity]);
  const isInGrid = useRTCSelector(hasOtherParticipants);
  const name = participantInfo?.name || media?.userName || identity;
  const hasAudio = Boolean(media?.hasAudio);
  const hasSpeakingBorder = isInGrid && hasAudio && Boolean(media?.isSpeaking);

  const renderContent = () => {
    if (media?.hasVideo) {
      return (
        <>
          <ParticipantVideo identity={identity} layout={isInGrid ? 'grid' : 'single'} style={StyleSheet.absoluteFill} />
          <View style={styles.labelAboveVideo}>
            <ParticipantQuickInfo identity={identity} name={name} hasAudio={hasAudio} background="dark" />
          </View>
        </>
      );
    }
    if (!participantInfo) return <ActivityIndicator showLogo={false} />;
    return (
      <>
        <ParticipantAvatar
          name={participantInfo.name}
          pictureUrl={participantInfo.avatar}
          isSmall={isInGrid && !isFirst}
        />
        <ParticipantQuickInfo identity={identity} name={name} hasAudio={hasAudio} background="white" />
      </>
    );
  };

  return (
    <View style={[styles.participant, containerStyle]}>
      {renderContent()}
      {hasSpeakingBorder && <View style={styles.speakingBorder} />}
    </View>
  );
}

type AvatarProps = { name?: string; pictureUrl?: string | number | null; isSmall: boolean };

function ParticipantAvatar({ name, pictureUrl, isSmall }: AvatarProps) {
  const { width: windowWidth } = useWindowDimensions();
  const fullWidthVideoHeight = windowWidth / aspectRatio;
  // In a narrow window, the avatar is smaller, so that it fits into the video.
  const largeAvatarSize = Math.min(maxAvatarSize, 0.75 * fullWidthVideoHeight);
  const largeAvatar = { size: largeAvatarSize, fontSize: 32 };
  const { size, fontSize } = isSmall ? smallAvatar : largeAvatar;
  return <ColorAvatar avatarUser={{ name, profile_url: pictureUrl }} size={size} textStyle={{ fontSize }} />;
}

type QuickInfoProps = { identity: string; name: string; hasAudio: boolean; background: 'white' | 'dark' };

function ParticipantQuickInfo({ identity, name, hasAudio, background }: QuickInfoProps) {
  const networkQuality = useRTCSelector((state) => state.networkQuality[identity] ?? 0);
  const color = background === 'white' ? gray900 : 'white';
  return (
    <View style={[styles.label, styles[background]]}>
      <View style={[styles.networkQuality, { backgroundColor: networkQualityColors[networkQuality] }]} />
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
  participant: {
    aspectRatio,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    overflow: 'hidden',
    backgroundColor: gray100,
  },
  labelAboveVideo: { position: 'absolute', top: 10, left: 10, right: 10, flexDirection: 'row' },
  speakingBorder: { ...StyleSheet.absoluteFill, borderWidth: 3, borderColor: mountainGreen },
  label: {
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
  networkQuality: { width: 8, height: 8, borderRadius: 4 },
});
