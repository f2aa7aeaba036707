import {
  type AudioPlayer,
  type AudioRecorder,
  createAudioPlayer,
  RecordingPresets,
  setAudioModeAsync,
  useAudioRecorder,
} from 'expo-audio';
import { useEffect, useState } from 'react';

/** Records the microphone and plays the last recording. Both end with the component. */
export function useVoiceRecorder() {
  const recorder = useAudioRecorder(RecordingPresets.HIGH_QUALITY);
  const [voice] = useState(() => createVoice(recorder));
  useEffect(() => voice.release, [voice]);
  return voice;
}

function createVoice(recorder: AudioRecorder) {
  let work: Promise<unknown> = Promise.resolve();
  let isRecording = false;
  let player: AudioPlayer | undefined;

  /** Whoever plays the recording hears of a failure. */
  const next = (step: Promise<unknown>) => {
    work = step;
    step.catch(() => {});
  };
  const start = async () => {
    await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
    await recorder.prepareToRecordAsync();
    recorder.record();
  };
  const stopRecording = () => {
    if (!isRecording) return;
    isRecording = false;
    next(work.then(() => recorder.stop()).finally(() => setAudioModeAsync({ allowsRecording: false })));
  };
  const stopPlaying = () => {
    player?.pause();
    player?.remove();
    player = undefined;
  };

  return {
    record() {
      stopRecording();
      isRecording = true;
      next(work.then(start, start));
    },
    stopRecording,

    /** Ends with the recording. */
    async play(): Promise<void> {
      stopPlaying();
      const own = createAudioPlayer();
      player = own;
      await work;
      if (player !== own) return;
      await new Promise<void>((resolve, reject) => {
        own.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
          if (error) reject(error);
          else if (didJustFinish) resolve();
        });
        own.replace({ uri: recorder.uri ?? undefined });
        own.play();
      });
    },
    stopPlaying,

    release() {
      stopRecording();
      stopPlaying();
    },
  };
}
