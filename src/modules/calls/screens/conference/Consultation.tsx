import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';

import { useRTCSelector } from '../../videoCall/contexts';
import type { RTCState } from '../../videoCall/state';
import { CallPermissionsDenied } from './CallPermissionsDenied';
import { ConferenceRoomActions } from './ConferenceRoomActions';
import { PermissionsCameraAndMic } from './PermissionsCameraAndMic';
import { type CallProgress, hasFailed } from './Signalling';
import { type ConsultationProps, useConference } from './useConference';
import { VideoRTCComponent } from './video/VideoRTCComponent';

/** Shows a call with a doctor: the video and the progress of the connection, or an error. */
export function Consultation(props: ConsultationProps) {
  const { progress, roomActions, startCall, retry, exit } = useConference(props);
  const connectionState = useRTCSelector((state) => state.connectionState);
  const isDisconnecting = progress.isEnding || connectionState === 'DISCONNECTING';
  const isErrorVisible = hasFailed(progress);
  const isVideoVisible = !isDisconnecting && !isErrorVisible;
  const progressMessage = isErrorVisible ? undefined : getProgressMessage(progress, connectionState);

  return (
    <PermissionsCameraAndMic
      deniedComponent={<CallPermissionsDenied token={props.patientRecord.token} />}
      onGranted={startCall}
    >
      {isVideoVisible && (
        <ConferenceRoomActions value={roomActions}>
          <VideoRTCComponent />
        </ConferenceRoomActions>
      )}
      {progressMessage ? (
        <View style={styles.progress}>
          <ActivityLoaderScreen>
            <Text role="status" xClass={['Paragraph1', 'white']} style={styles.progressText}>
              {progressMessage}
            </Text>
          </ActivityLoaderScreen>
        </View>
      ) : null}
      {isErrorVisible && <CallError progress={progress} onRetry={retry} onExit={exit} />}
    </PermissionsCameraAndMic>
  );
}

function getProgressMessage(progress: CallProgress, connectionState: RTCState['connectionState']): string | undefined {
  if (progress.isEnding) return 'Session has ended';
  if (connectionState === 'DISCONNECTING') return 'Disconnecting';
  if (progress.verificationState === 'UNVERIFIED') return 'Verifying...';
  if (connectionState === 'CONNECTED') return undefined;
  if (!progress.isRoomSocketJoined) return 'Connecting...';
  if (progress.hasDoctorAdmittedPatient) return 'Joining...';
  return `Waiting for doctor... (${progress.requestAcceptRetryCount})`;
}

type CallErrorProps = { progress: CallProgress; onRetry(): void; onExit(): void };

function CallError({ progress: { verificationState, errorDetails }, onRetry, onExit }: CallErrorProps) {
  // A call that fails after its verification has the state "FAILED" too, but with `errorDetails`.
  const hasVerificationFailed = verificationState === 'FAILED' && !errorDetails;
  return (
    <View style={styles.error}>
      <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
        Sorry, something went wrong
      </Text>
      <Text role="alert" xClass={['Body1', 'white', 'textCenter']}>
        {errorDetails || `Error Code: ${verificationState}`}
      </Text>
      <View style={styles.buttons}>
        {hasVerificationFailed && <Button xClass="btn004Unselected" title="Retry" onPress={onRetry} />}
        <Button xClass="btn004Blue" title={errorDetails ? 'Exit' : 'Go back home'} onPress={onExit} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The progress covers the buttons of the call, so let touches through to the buttons.
  progress: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  progressText: { marginTop: 10 },
  error: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 15,
    padding: 20,
    backgroundColor: Theme.Colors.brand.scrim,
  },
  buttons: { flexDirection: 'row', gap: 15, marginTop: 10 },
});
