const frameRate = 15;

/** Creates a media stream for a computer without a camera: the doctor's portrait, which nods, and a quiet beep. */
export function createSimulatedCamera(portraitSVG) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const canvasContext = canvas.getContext('2d');
  const portrait = Object.assign(new Image(), { src: `data:image/svg+xml,${encodeURIComponent(portraitSVG)}` });
  // The first colour in the drawing is its background.
  const [backgroundColor] = /#\w{6}/.exec(portraitSVG);
  canvasContext.fillStyle = backgroundColor;
  // Browsers don't run animation frames in a hidden tab, but they run timers.
  const drawingTimer = setInterval(() => {
    const nodOffset = 5 * Math.sin(Date.now() / 400);
    canvasContext.fillRect(0, 0, canvas.width, canvas.height);
    canvasContext.drawImage(portrait, 120, -30 + nodOffset, 400, 400);
  }, 1000 / frameRate);

  // Browsers only play sound after a click.
  const audioContext = new AudioContext();
  const oscillator = audioContext.createOscillator();
  const volume = audioContext.createGain();
  const audioOutput = audioContext.createMediaStreamDestination();
  oscillator.connect(volume).connect(audioOutput);
  volume.gain.value = 0;
  oscillator.start();
  const beepTimer = setInterval(() => {
    volume.gain.setValueAtTime(0.2, audioContext.currentTime).setTargetAtTime(0, audioContext.currentTime, 0.1);
  }, 3000);

  return {
    stream: new MediaStream([...canvas.captureStream(frameRate).getTracks(), ...audioOutput.stream.getTracks()]),
    stop() {
      clearInterval(drawingTimer);
      clearInterval(beepTimer);
      audioContext.close();
    },
  };
}
