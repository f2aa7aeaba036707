import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useVoiceRecorder } from '@/platform/call/voice';

/** `nextPhase` starts when the patient presses the text. */
const phases = {
  idle: {
    heading: 'Tap here to record your voice',
    instructions:
      'The 5-second recorded audio should play after you stop recording. Make sure to increase your volume!',
    nextPhase: 'recording',
  },
  recording: { heading: 'Recording...', instructions: 'Press again to stop', nextPhase: 'playing' },
  playing: { heading: 'Playing...', instructions: 'Press to stop', nextPhase: 'idle' },
} as const;

const maxRecordingMs = 5000;
const playbackDelayMs = 800;

export function MicTest() {
  const voiceRecorder = useVoiceRecorder();
  const [phase, setPhase] = useState<keyof typeof phases>('idle');
  const [hasPlaybackFailed, setHasPlaybackFailed] = useState(false);

  useEffect(() => {
    if (phase !== 'recording') return;
    voiceRecorder.record();
    const timer = setTimeout(() => setPhase('playing'), maxRecordingMs);
    return () => {
      clearTimeout(timer);
      voiceRecorder.stopRecording();
    };
  }, [phase, voiceRecorder]);

  useEffect(() => {
    if (phase !== 'playing') return;
    let isStopped = false;
    const playRecording = async () => {
      await voiceRecorder.play().catch(() => {
        if (!isStopped) setHasPlaybackFailed(true);
      });
      if (!isStopped) setPhase('idle');
    };
    const timer = setTimeout(playRecording, playbackDelayMs);
    return () => {
      isStopped = true;
      clearTimeout(timer);
      voiceRecorder.stopPlaying();
    };
  }, [phase, voiceRecorder]);

  const { heading, instructions, nextPhase } = phases[phase];
  return (
    <>
      <Touchable onPress={() => setPhase(nextPhase)} style={styles.area}>
        <View style={styles.texts}>
          <Text xClass={['bold', 'small', 'whiteColor']} style={phase === 'idle' && styles.idleHeading}>
            {heading}
          </Text>
          <Text xClass={['whiteColor', 'tiny']}>{instructions}</Text>
        </View>
        {phase === 'recording' && <ActivityIndicator showLogo={false} size="small" color="white" />}
        {phase === 'playing' && <View style={styles.stopIcon} />}
      </Touchable>
      {hasPlaybackFailed && (
        <Text role="alert" xClass={['whiteColor', 'tiny']} style={styles.error}>
          Could not play back the recorded audio.
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  area: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 15,
    padding: 15,
    borderWidth: 1,
    borderRadius: 15,
    borderColor: 'rgba(255, 255, 255, 0.3)',
  },
  texts: { flex: 1 },
  idleHeading: { marginBottom: 10 },
  stopIcon: { width: 20, height: 20, backgroundColor: 'white' },
  error: { marginTop: 10 },
});
