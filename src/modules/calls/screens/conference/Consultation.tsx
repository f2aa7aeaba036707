import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';

import { useRTCSelector } from '../../layer/contexts';
import type { RTCState } from '../../layer/state';
import { ConferenceRoomActions } from './ConferenceRoomActions';
import { DoctorIsCalling } from './DoctorIsCalling';
import { PermissionsCameraAndMic } from './PermissionsCameraAndMic';
import { hasFailed, type Progress } from './Signalling';
import { type ConsultationProps, useConference } from './useConference';
import { VideoRTCComponent } from './video/VideoRTCComponent';

export function Consultation(props: ConsultationProps) {
  const { progress, roomActions, start, retry, exit } = useConference(props);
  const connectionState = useRTCSelector((state) => state.connectionState);
  const isDisconnecting = progress.isEnding || connectionState === 'DISCONNECTING';
  const isFailure = hasFailed(progress);
  const message = !isFailure && messageOf(progress, connectionState);

  return (
    <PermissionsCameraAndMic deniedComponent={<DoctorIsCalling token={props.record.token} />} onGranted={start}>
      {!isDisconnecting && !isFailure && (
        <ConferenceRoomActions value={roomActions}>
          <VideoRTCComponent />
        </ConferenceRoomActions>
      )}
      {message ? (
        <View style={styles.message}>
          <ActivityLoaderScreen>
            <Text role="status" xClass={['Paragraph1', 'white']} style={styles.words}>
              {message}
            </Text>
          </ActivityLoaderScreen>
        </View>
      ) : null}
      {isFailure && <Failure {...progress} onRetry={retry} onExit={exit} />}
    </PermissionsCameraAndMic>
  );
}

function messageOf(progress: Progress, connectionState: RTCState['connectionState']): string | undefined {
  if (progress.isEnding) return 'Session has ended';
  if (connectionState === 'DISCONNECTING') return 'Disconnecting';
  if (progress.verificationState === 'UNVERIFIED') return 'Verifying...';
  if (connectionState === 'CONNECTED') return;
  if (!progress.isRoomSocketJoined) return 'Connecting...';
  return progress.isConfirmed ? 'Joining...' : `Waiting for doctor... (${progress.requestAcceptRetryCount})`;
}

function Failure({ verificationState, errorDetails, onRetry, onExit }: Progress & { onRetry(): void; onExit(): void }) {
  return (
    <View style={styles.failure}>
      <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
        Sorry, something went wrong
      </Text>
      <Text role="alert" xClass={['Body1', 'white', 'textCenter']}>
        {errorDetails || `Error Code: ${verificationState}`}
      </Text>
      <View style={styles.buttons}>
        {verificationState === 'FAILED' && !errorDetails && (
          <Button xClass="btn004Unselected" title="Retry" onPress={onRetry} />
        )}
        <Button xClass="btn004Blue" title={errorDetails ? 'Exit' : 'Go back home'} onPress={onExit} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // It fills the screen, and the buttons beneath have to stay usable.
  message: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  words: { marginTop: 10 },
  failure: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 15,
    padding: 20,
    backgroundColor: Theme.Colors.brand.scrim,
  },
  buttons: { flexDirection: 'row', gap: 15, marginTop: 10 },
});
