import AutomaticOutput from '@tabler/icons/outline/device-mobile-cog.svg';
import Earpiece from '@tabler/icons/outline/ear.svg';
import Message from '@tabler/icons/outline/message.svg';
import Microphone from '@tabler/icons/outline/microphone.svg';
import MicrophoneOff from '@tabler/icons/outline/microphone-off.svg';
import Video from '@tabler/icons/outline/video.svg';
import VideoOff from '@tabler/icons/outline/video-off.svg';
import Loudspeaker from '@tabler/icons/outline/volume.svg';
import { type ComponentType, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SvgProps } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { NotificationBadge } from '@/components/widgets/NotificationBadge';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator } from '@/modules/messaging/channels';

import { useRTCActions, useRTCSelector } from '../../../videoCall/contexts';
import { audioOutputs, canControlDevices, type RTCState } from '../../../videoCall/state';
import { CallIcon } from '../../CallIcon';
import { ConferenceRoomActions } from '../ConferenceRoomActions';
import { TooltipTarget } from '../walkthrough/Tooltip';

/** The buttons of a call. */
export function FooterV2() {
  const { endCall } = useContext(ConferenceRoomActions);
  const { bottom: marginBottom } = useSafeAreaInsets();
  return (
    <View style={[styles.footer, { marginBottom }]}>
      <Touchable aria-label="End call" onPress={endCall}>
        <CallIcon size={48} isHangUp />
      </Touchable>
      <VideoToggle />
      <TooltipTarget id="videocall__microphone">
        <MicToggle />
      </TooltipTarget>
      <TooltipTarget id="videocall__audioOutput">
        <AudioToggle />
      </TooltipTarget>
      <MessageButton />
    </View>
  );
}

function VideoToggle() {
  const { toggleVideo } = useRTCActions();
  const isEnabled = useRTCSelector((state) => state.isVideoEnabled);
  const label = isEnabled ? 'Turn camera off' : 'Turn camera on';
  return <DeviceButton label={label} icon={isEnabled ? Video : VideoOff} onPress={toggleVideo} />;
}

function MicToggle() {
  const { toggleAudio } = useRTCActions();
  const isEnabled = useRTCSelector((state) => state.isAudioEnabled);
  const label = isEnabled ? 'Mute' : 'Unmute';
  return <DeviceButton label={label} icon={isEnabled ? Microphone : MicrophoneOff} onPress={toggleAudio} />;
}

const earpieceButtonProps = { label: 'Sound: earpiece', icon: Earpiece, isSelected: true };
const loudspeakerButtonProps = { label: 'Sound: loudspeaker', icon: Loudspeaker, isSelected: true };
const automaticOutputButtonProps = { label: 'Sound: automatic', icon: AutomaticOutput };

function getAudioOutputButtonProps({ isSpeakerphone }: RTCState): ButtonAppearanceProps {
  if (isSpeakerphone === audioOutputs.earpiece) return earpieceButtonProps;
  if (isSpeakerphone === audioOutputs.loudspeaker) return loudspeakerButtonProps;
  return automaticOutputButtonProps;
}

function AudioToggle() {
  const { toggleSpeaker } = useRTCActions();
  const appearanceProps = useRTCSelector(getAudioOutputButtonProps);
  return <DeviceButton {...appearanceProps} onPress={toggleSpeaker} />;
}

function MessageButton() {
  const { goToChatScreen, token, channelid } = useContext(ConferenceRoomActions);
  const isEnabled = useRTCSelector((state) => state.isRoomSocketJoined || state.testMode);
  const channel = channelIDCreator.session(token, channelid);
  const unreadCount = useAppSelector(({ Unread }) => Unread.unreadCount[channel]);
  const label = unreadCount ? `Messages, ${unreadCount} unread` : 'Messages';
  return (
    <RoundButton label={label} icon={Message} isEnabled={isEnabled} onPress={goToChatScreen}>
      <NotificationBadge count={unreadCount} noBorder externalBadgeStyle={styles.badge} />
    </RoundButton>
  );
}

type ButtonAppearanceProps = { label: string; icon: ComponentType<SvgProps>; isSelected?: boolean };

/** Ignores further presses while `onPress` is running. */
function DeviceButton({ onPress, ...appearanceProps }: ButtonAppearanceProps & { onPress(): unknown }) {
  const [handlePress] = useAsyncAction(async () => onPress());
  const isEnabled = useRTCSelector(canControlDevices);
  return <RoundButton {...appearanceProps} isEnabled={isEnabled} onPress={handlePress} />;
}

type RoundButtonProps = ButtonAppearanceProps & { isEnabled: boolean; onPress(): void; children?: ReactNode };

function RoundButton({ label, icon: Icon, isSelected, isEnabled, onPress, children }: RoundButtonProps) {
  const isHighlighted = isEnabled && isSelected;
  const iconColor = isHighlighted ? 'white' : Theme.Colors.brand.gray900;
  return (
    <Touchable aria-label={label} disabled={!isEnabled} onPress={onPress}>
      <View style={[styles.roundButton, isHighlighted && styles.highlighted, !isEnabled && styles.disabled]}>
        <Icon aria-hidden width={24} height={24} color={iconColor} />
        {children}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 360,
    padding: 20,
    paddingTop: 10,
  },
  roundButton: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: 'white',
  },
  highlighted: { backgroundColor: Theme.Colors.brand.purple },
  disabled: { opacity: 0.5 },
  badge: { position: 'absolute', top: -7, right: -2 },
});
