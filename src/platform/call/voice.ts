import { useEffect, useState } from 'react';

/** Records the user's voice and plays the last recording. Recording and playback stop when the component unmounts. */
export function useVoiceRecorder() {
  const [voiceRecorder] = useState(createVoiceRecorder);
  useEffect(() => voiceRecorder.release, [voiceRecorder]);
  return voiceRecorder;
}

function createVoiceRecorder() {
  let activeRecorder: Promise<MediaRecorder> | undefined;
  let lastRecording: Promise<Blob> | undefined;
  let player: HTMLAudioElement | undefined;

  const stopRecording = () => {
    const stopMicrophone = ({ stream }: MediaRecorder) => {
      // The recorder stops when all of its tracks have stopped.
      for (const track of stream.getTracks()) track.stop();
    };
    activeRecorder?.then(stopMicrophone, () => {});
    activeRecorder = undefined;
  };
  const stopPlaying = () => {
    player?.pause();
    if (player?.src) URL.revokeObjectURL(player.src);
    player = undefined;
  };

  return {
    record() {
      stopRecording();
      activeRecorder = navigator.mediaDevices.getUserMedia({ audio: true }).then((stream) => new MediaRecorder(stream));
      lastRecording = activeRecorder.then(startRecorder);
      // Ignore an error here, because `play` rejects with the same error.
      lastRecording.catch(() => {});
    },
    stopRecording,

    /** Plays the last recording. Resolves when the playback has ended. */
    async play(): Promise<void> {
      stopPlaying();
      const audio = new Audio();
      player = audio;
      const recording = await lastRecording;
      const wasStopped = player !== audio;
      if (!recording || wasStopped) return;
      audio.src = URL.createObjectURL(recording);
      await new Promise((resolve, reject) => {
        audio.onended = resolve;
        audio.onerror = reject;
        audio.play().catch(reject);
      });
    },
    stopPlaying,

    release() {
      stopRecording();
      stopPlaying();
    },
  };
}

/** Resolves to the recording when the recorder stops. */
const startRecorder = (recorder: MediaRecorder) =>
  new Promise<Blob>((resolve) => {
    recorder.ondataavailable = ({ data }) => resolve(data);
    recorder.start();
  });
