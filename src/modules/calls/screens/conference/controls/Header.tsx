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
import { isEventOfCall, type UserEvent, userEventSchema, userJoinedMessage, userLeftMessage } from '../../../events';
import { useRTCActions, useRTCSelector } from '../../../videoCall/contexts';
import { canControlDevices } from '../../../videoCall/state';
import { ConferenceRoomActions } from '../ConferenceRoomActions';
import { PatientNetworkQuality } from './PatientNetworkQuality';

const snackbarId = 'call_header';

export function Header() {
  const roomActions = useContext(ConferenceRoomActions);
  const testMode = useRTCSelector((state) => state.testMode);
  const isZoom = useRTCSelector((state) => state.room?.serviceName === 'zoom');

  const isOtherUserOfCall = (user: UserEvent) =>
    !testMode && user.userid !== patientID && isEventOfCall(user, roomActions);
  const showInHeader = (type: 'success' | 'error', message: string) =>
    showMessage({ target: snackbarId, type, message, willClearPrevious: true });
  useSocketEvent('userjoined', userEventSchema, (user) => {
    if (isOtherUserOfCall(user)) showInHeader('success', userJoinedMessage(user));
  });
  useSocketEvent('userleave', userEventSchema, (user) => {
    if (isOtherUserOfCall(user)) showInHeader('error', userLeftMessage(user));
  });

  return (
    <View style={[styles.header, { paddingTop: useSafeAreaInsets().top }]}>
      <SnackbarConsumer id={snackbarId} position="bottom">
        <View style={styles.bar}>
          <BackButton onPress={roomActions.endCall} />
          <View style={[styles.networkQuality, isZoom && styles.zoomNetworkQuality]}>
            <PatientNetworkQuality />
          </View>
          <View style={styles.timer}>{!testMode && <CallTimer startTime={roomActions.callStart} />}</View>
          <FlipCameraButton />
        </View>
      </SnackbarConsumer>
    </View>
  );
}

/** Until `startTime` is known, counts from the first render. */
function CallTimer({ startTime }: { startTime?: string }) {
  const [firstRenderTime] = useState(getCurrentTime);
  const [currentTime, setCurrentTime] = useState(firstRenderTime);
  useInterval(1000, () => setCurrentTime(getCurrentTime()));
  const callStart = startTime ? toInstant(startTime) : firstRenderTime;
  // The difference is NaN if the start time is invalid.
  const durationMs = currentTime.diff(callStart) || 0;
  const { minutes, seconds } = millisToMS(durationMs);
  return (
    <Text role="timer" xClass="Body1">
      {`${minutes}:${twoDigits(seconds)}`}
    </Text>
  );
}

function FlipCameraButton() {
  const { switchCamera } = useRTCActions();
  const isEnabled = useRTCSelector(canControlDevices);
  const isFrontCamera = useRTCSelector((state) => state.isCameraFrontFacing);
  const Icon = isFrontCamera ? FrontCamera : BackCamera;
  const { gray900, purple } = Theme.Colors.brand;
  return (
    <Touchable aria-label="Switch camera" disabled={!isEnabled} onPress={switchCamera} style={styles.flipCameraButton}>
      <Icon aria-hidden width={24} height={24} color={isFrontCamera ? gray900 : purple} opacity={isEnabled ? 1 : 0.1} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  header: { zIndex: 1, backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  bar: { height: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  networkQuality: { marginLeft: 12, paddingHorizontal: 8, paddingVertical: 4 },
  zoomNetworkQuality: { marginRight: 5, borderRadius: 12, backgroundColor: Theme.Colors.brand.gray10 },
  timer: { flex: 1 },
  flipCameraButton: { width: 24, height: 24 },
});
