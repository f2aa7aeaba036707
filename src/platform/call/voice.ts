import { useEffect, useState } from 'react';

/** Records the microphone and plays the last recording. Both end with the component. */
export function useVoiceRecorder() {
  const [voice] = useState(createVoice);
  useEffect(() => voice.release, [voice]);
  return voice;
}

function createVoice() {
  let recording: Promise<MediaRecorder> | undefined;
  let recorded: Promise<Blob> | undefined;
  let player: HTMLAudioElement | undefined;

  const stopRecording = () => {
    const finish = ({ stream }: MediaRecorder) => {
      // The recorder ends with its tracks.
      for (const track of stream.getTracks()) track.stop();
    };
    recording?.then(finish, () => {});
    recording = undefined;
  };
  const stopPlaying = () => {
    player?.pause();
    if (player?.src) URL.revokeObjectURL(player.src);
    player = undefined;
  };

  return {
    record() {
      stopRecording();
      recording = navigator.mediaDevices.getUserMedia({ audio: true }).then((stream) => new MediaRecorder(stream));
      recorded = recording.then(
        (recorder) =>
          new Promise((resolve) => {
            recorder.ondataavailable = ({ data }) => resolve(data);
            recorder.start();
          }),
      );
      // Whoever plays it hears of the failure.
      recorded.catch(() => {});
    },
    stopRecording,

    /** Ends with the recording. */
    async play(): Promise<void> {
      stopPlaying();
      const audio = new Audio();
      player = audio;
      const sound = await recorded;
      if (!sound || player !== audio) return;
      audio.src = URL.createObjectURL(sound);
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
