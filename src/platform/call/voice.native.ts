import {
  type AudioPlayer,
  type AudioRecorder,
  createAudioPlayer,
  RecordingPresets,
  setAudioModeAsync,
  useAudioRecorder,
} from 'expo-audio';
import { useEffect, useState } from 'react';

/** Records the user's voice and plays the last recording. Recording and playback stop when the component unmounts. */
export function useVoiceRecorder() {
  const recorder = useAudioRecorder(RecordingPresets.HIGH_QUALITY);
  const [voiceRecorder] = useState(() => createVoiceRecorder(recorder));
  useEffect(() => voiceRecorder.release, [voiceRecorder]);
  return voiceRecorder;
}

function createVoiceRecorder(recorder: AudioRecorder) {
  /** The latest start or stop of the recorder. The next start or stop waits for this promise. */
  let lastStep: Promise<unknown> = Promise.resolve();
  let isRecording = false;
  let player: AudioPlayer | undefined;

  const setLastStep = (step: Promise<unknown>) => {
    lastStep = step;
    // Ignore an error here, because `play` rejects with the same error.
    step.catch(() => {});
  };
  const startRecorder = async () => {
    await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
    await recorder.prepareToRecordAsync();
    recorder.record();
  };
  const stopRecording = () => {
    if (!isRecording) return;
    isRecording = false;
    const stopStep = lastStep.then(() => recorder.stop()).finally(() => setAudioModeAsync({ allowsRecording: false }));
    setLastStep(stopStep);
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
      // Start the recorder even if the previous step has failed.
      const startStep = lastStep.then(startRecorder, startRecorder);
      setLastStep(startStep);
    },
    stopRecording,

    /** Plays the last recording. Resolves when the playback has ended. */
    async play(): Promise<void> {
      stopPlaying();
      const newPlayer = createAudioPlayer();
      player = newPlayer;
      await lastStep;
      const wasStopped = player !== newPlayer;
      if (wasStopped) return;
      await new Promise<void>((resolve, reject) => {
        newPlayer.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
          if (error) reject(error);
          else if (didJustFinish) resolve();
        });
        newPlayer.replace({ uri: recorder.uri ?? undefined });
        newPlayer.play();
      });
    },
    stopPlaying,

    release() {
      stopRecording();
      stopPlaying();
    },
  };
}
