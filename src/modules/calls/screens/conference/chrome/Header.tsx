/*
 * Draws the bar at the top of a call, with a back button, the network quality, the running time
 * and the camera switch. It also listens on the socket for people who join or leave, and shows
 * those events as messages inside the same bar. The room's context supplies the ids to filter
 * events by, the start time and the way to end the call, and the back button uses the latter
 * instead of just closing the screen.
 */
import BackCamera from '@tabler/icons/outline/camera-rotate.svg';
import FrontCamera from '@tabler/icons/outline/refresh-dot.svg';
import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { getCurrentTime } from '@/core/clock';
import { millisToMS } from '@/core/dates/durations';
import { toInstant } from '@/core/dates/instants';
import { useInterval } from '@/core/hooks/timers';
import { BackButton } from '@/core/screen/BackButton';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { showMessage } from '@/core/snackbar/showMessage';
import { twoDigits } from '@/core/text';
import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { patientID } from '../../../constants';
import { concerns, type UserEvent, userEvent, userJoinedMessage, userLeftMessage } from '../../../events';
import { useRTCActions, useRTCSelector } from '../../../layer/contexts';
import { canSteer } from '../../../layer/state';
import { ConferenceRoomActions } from '../ConferenceRoomActions';
import { PatientNetworkQuality } from './PatientNetworkQuality';

/**
 * Ties the messages to the consumer around the bar. Both must use the same id, or the messages
 * miss this header.
 */
const target = 'call_header';

export function Header() {
  const room = useContext(ConferenceRoomActions);
  const testMode = useRTCSelector((state) => state.testMode);
  // Stays false while no room is set. It only affects the styling of the network quality.
  const isZoom = useRTCSelector((state) => state.room?.sdk === 'zoom');

  // Takes the message's type and text first and returns the handler, so both events share one
  // filter.
  const announce = (type: string, textOf: typeof userJoinedMessage) => (user: UserEvent) => {
    // Skips the patient's own events, which would only tell patients about themselves, and events
    // that don't concern this room.
    if (testMode || user.userid === patientID || !concerns(user, room)) return;
    showMessage({ target, type, message: textOf(user), willClearPrevious: true });
  };
  useSocketEvent('userjoined', userEvent, announce('success', userJoinedMessage));
  useSocketEvent('userleave', userEvent, announce('error', userLeftMessage));

  return (
    <View style={[styles.header, { paddingTop: useSafeAreaInsets().top }]}>
      <SnackbarConsumer id={target} position="bottom">
        <View style={styles.bar}>
          <BackButton onPress={room.endCall} />
          <View style={[styles.status, isZoom && styles.pill]}>
            <PatientNetworkQuality />
          </View>
          <View style={styles.middle}>{!testMode && <Timer startTime={room.callStart} />}</View>
          <FlipCamera />
        </View>
      </SnackbarConsumer>
    </View>
  );
}

/** Counts from its first drawing until it is told when the call began. */
function Timer({ startTime }: { startTime?: string }) {
  // The function is passed uncalled, so React calls it once on mount and `shownAt` stays fixed as
  // the fallback start.
  const [shownAt] = useState(getCurrentTime);
  const [now, setNow] = useState(shownAt);
  // Each tick reads the clock instead of adding a second, so late or missed ticks don't make the
  // timer fall behind.
  useInterval(1000, () => setNow(getCurrentTime()));
  // Once `startTime` arrives, the display jumps to the real duration. After 65,000 ms it shows
  // 1:05, and an invalid date gives NaN, which becomes 0.
  const { minutes, seconds } = millisToMS(now.diff(startTime ? toInstant(startTime) : shownAt) || 0);
  return (
    <Text role="timer" xClass="Body1">
      {`${minutes}:${twoDigits(seconds)}`}
    </Text>
  );
}

function FlipCamera() {
  const { switchCamera } = useRTCActions();
  const isEnabled = useRTCSelector(canSteer);
  const isFront = useRTCSelector((state) => state.isCameraFrontFacing);
  // The icon and its colour both follow the camera in use: gray for the front, purple for the
  // back.
  const Icon = isFront ? FrontCamera : BackCamera;
  const { gray900, purple } = Theme.Colors.brand;
  return (
    <Touchable aria-label="Switch camera" disabled={!isEnabled} onPress={switchCamera} style={styles.flip}>
      <Icon aria-hidden width={24} height={24} color={isFront ? gray900 : purple} opacity={isEnabled ? 1 : 0.1} />
    </Touchable>
  );
}

/**
 * `middle` takes all free width, so the camera switch stays at the right edge even in test mode,
 * when there is no timer.
 */
const styles = StyleSheet.create({
  header: { zIndex: 1, backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  bar: { height: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  status: { marginLeft: 12, paddingHorizontal: 8, paddingVertical: 4 },
  pill: { marginRight: 5, borderRadius: 12, backgroundColor: Theme.Colors.brand.gray10 },
  middle: { flex: 1 },
  flip: { width: 24, height: 24 },
});
