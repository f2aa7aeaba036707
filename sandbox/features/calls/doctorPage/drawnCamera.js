/** The doctor's portrait, nodding, and a soft beep, for a machine without a camera. Sound starts only from a click. */
export function drawnCamera(portrait) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const pen = canvas.getContext('2d');
  const doctor = Object.assign(new Image(), { src: `data:image/svg+xml,${encodeURIComponent(portrait)}` });
  // The portrait's first colour is its background.
  pen.fillStyle = /#\w{6}/.exec(portrait)[0];
  // A hidden tab gets no animation frames, but its timers go on.
  const drawing = setInterval(() => {
    pen.fillRect(0, 0, canvas.width, canvas.height);
    pen.drawImage(doctor, 120, -30 + 5 * Math.sin(Date.now() / 400), 400, 400);
  }, 1000 / 15);

  const sound = new AudioContext();
  const [tone, volume, out] = [sound.createOscillator(), sound.createGain(), sound.createMediaStreamDestination()];
  tone.connect(volume).connect(out);
  volume.gain.value = 0;
  tone.start();
  const beeping = setInterval(() => {
    volume.gain.setValueAtTime(0.2, sound.currentTime).setTargetAtTime(0, sound.currentTime, 0.1);
  }, 3000);

  return {
    stream: new MediaStream([...canvas.captureStream(15).getTracks(), ...out.stream.getTracks()]),
    stop() {
      clearInterval(drawing);
      clearInterval(beeping);
      sound.close();
    },
  };
}
