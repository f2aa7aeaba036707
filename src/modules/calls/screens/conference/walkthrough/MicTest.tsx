import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useVoiceRecorder } from '@/platform/call/voice';

const phases = {
  idle: {
    heading: 'Tap here to record your voice',
    line: 'The 5-second recorded audio should play after you stop recording. Make sure to increase your volume!',
    next: 'recording',
  },
  recording: { heading: 'Recording...', line: 'Press again to stop', next: 'playing' },
  playing: { heading: 'Playing...', line: 'Press to stop', next: 'idle' },
} as const;

const longestRecording = 5000;
const pauseBeforePlaying = 800;

/** Records the patient's voice and plays it back. */
export function MicTest() {
  const voice = useVoiceRecorder();
  const [phase, setPhase] = useState<keyof typeof phases>('idle');
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(() => {
    if (phase !== 'recording') return;
    voice.record();
    const limit = setTimeout(() => setPhase('playing'), longestRecording);
    return () => {
      clearTimeout(limit);
      voice.stopRecording();
    };
  }, [phase, voice]);

  useEffect(() => {
    if (phase !== 'playing') return;
    let isWanted = true;
    const start = setTimeout(async () => {
      await voice.play().catch(() => isWanted && setHasFailed(true));
      if (isWanted) setPhase('idle');
    }, pauseBeforePlaying);
    return () => {
      isWanted = false;
      clearTimeout(start);
      voice.stopPlaying();
    };
  }, [phase, voice]);

  const { heading, line, next } = phases[phase];
  return (
    <>
      <Touchable onPress={() => setPhase(next)} style={styles.area}>
        <View style={styles.words}>
          <Text xClass={['bold', 'small', 'whiteColor']} style={phase === 'idle' && styles.apart}>
            {heading}
          </Text>
          <Text xClass={['whiteColor', 'tiny']}>{line}</Text>
        </View>
        {phase === 'recording' && <ActivityIndicator showLogo={false} size="small" color="white" />}
        {phase === 'playing' && <View style={styles.stop} />}
      </Touchable>
      {hasFailed && (
        <Text role="alert" xClass={['whiteColor', 'tiny']} style={styles.failure}>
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
  words: { flex: 1 },
  apart: { marginBottom: 10 },
  stop: { width: 20, height: 20, backgroundColor: 'white' },
  failure: { marginTop: 10 },
});
