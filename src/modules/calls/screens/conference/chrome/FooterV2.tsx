/*
 * Draws the row of round controls at the bottom of a call: end call, camera, microphone, sound
 * output and chat. The current state comes from the call's store through selectors, and presses go
 * back through its actions or through the conference room's context, so the buttons keep no copy
 * of the call state. The three toggles share one wrapper that blocks presses while steering isn't
 * possible, and they and the chat button share one round face.
 */
import AutomaticRoute from '@tabler/icons/outline/device-mobile-cog.svg';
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

import { useRTCActions, useRTCSelector } from '../../../layer/contexts';
import { canSteer } from '../../../layer/state';
import { CallSign } from '../../CallSign';
import { ConferenceRoomActions } from '../ConferenceRoomActions';
import { TooltipTarget } from '../walkthrough/Tooltip';

/**
 * Ending the call isn't tied to `canSteer` or to the joined state, so the patient can press it
 * while the other buttons are still disabled.
 */
export function FooterV2() {
  const { endCall } = useContext(ConferenceRoomActions);
  return (
    <View style={[styles.footer, { marginBottom: useSafeAreaInsets().bottom }]}>
      <Touchable aria-label="End call" onPress={endCall}>
        <CallSign size={48} endsCall />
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

/**
 * The label names what a press will do, while the icon shows the present state: with the camera
 * on, it reads "Turn camera off" beside the plain camera icon.
 */
function VideoToggle() {
  const isOn = useRTCSelector((state) => state.isVideoEnabled);
  const label = isOn ? 'Turn camera off' : 'Turn camera on';
  return <Toggle label={label} icon={isOn ? Video : VideoOff} toggle={useRTCActions().toggleVideo} />;
}

function MicToggle() {
  const isOn = useRTCSelector((state) => state.isAudioEnabled);
  const icon = isOn ? Microphone : MicrophoneOff;
  return <Toggle label={isOn ? 'Mute' : 'Unmute'} icon={icon} toggle={useRTCActions().toggleAudio} />;
}

/**
 * Has no `isActive`, so the button stays white while no route is forced.
 */
const automatic = { label: 'Sound: automatic', icon: AutomaticRoute };
/**
 * The order matters, because `isSpeakerphone` is used as an index: 0 picks the earpiece and 1 the
 * loudspeaker.
 */
const forcedRoutes = [
  { label: 'Sound: earpiece', icon: Earpiece, isActive: true },
  { label: 'Sound: loudspeaker', icon: Loudspeaker, isActive: true },
];

function AudioToggle() {
  // An index without an entry gives undefined and falls back to automatic. The label names the
  // current route, not the next one, unlike the labels for camera and microphone.
  const route = useRTCSelector((state) => forcedRoutes[state.isSpeakerphone] ?? automatic);
  return <Toggle {...route} toggle={useRTCActions().toggleSpeaker} />;
}

function MessageButton() {
  const { goToChatScreen, token, channelid } = useContext(ConferenceRoomActions);
  // Chat depends on the accepted request to join instead of `canSteer`, so it can open before the
  // video is connected. Test mode has no such condition.
  const isEnabled = useRTCSelector((state) => state.isRoomSocketJoined || state.testMode);
  // The count is stored per session channel, so unread messages of other sessions don't appear
  // here. It is undefined if the channel has no entry.
  const count = useAppSelector(({ Unread }) => Unread.unreadCount[channelIDCreator.session(token, channelid)]);
  // Both 0 and undefined give the plain label, while 3 gives "Messages, 3 unread".
  const label = count ? `Messages, ${count} unread` : 'Messages';
  return (
    <Circle label={label} icon={Message} isEnabled={isEnabled} onPress={goToChatScreen}>
      <NotificationBadge count={count} noBorder externalBadgeStyle={styles.badge} />
    </Circle>
  );
}

type Face = { label: string; icon: ComponentType<SvgProps>; isActive?: boolean };

/** Takes no press until the last one has had its effect. */
function Toggle({ toggle, ...face }: Face & { toggle(): unknown }) {
  // The async wrapper gives the hook a promise even if `toggle` returns nothing, and turns a
  // synchronous error into a rejection.
  const [press] = useAsyncAction(async () => toggle());
  return <Circle {...face} isEnabled={useRTCSelector(canSteer)} onPress={press} />;
}

type CircleProps = Face & { isEnabled: boolean; onPress(): void; children?: ReactNode };

/**
 * Disabled wins over active: a forced sound route loses its purple circle and white icon while the
 * button can't be pressed, and turns half transparent.
 */
function Circle({ label, icon: Icon, isActive, isEnabled, onPress, children }: CircleProps) {
  return (
    <Touchable aria-label={label} disabled={!isEnabled} onPress={onPress}>
      <View style={[styles.circle, isEnabled ? isActive && styles.active : styles.disabled]}>
        <Icon aria-hidden width={24} height={24} color={isEnabled && isActive ? 'white' : Theme.Colors.brand.gray900} />
        {children}
      </View>
    </Touchable>
  );
}

/**
 * The footer stops growing at 360. Its side padding of 20 then leaves 320 for the controls, which
 * share the remaining space as equal gaps.
 */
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
  circle: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: 'white',
  },
  active: { backgroundColor: Theme.Colors.brand.purple },
  disabled: { opacity: 0.5 },
  badge: { position: 'absolute', top: -7, right: -2 },
});
