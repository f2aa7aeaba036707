/** A nodding doctor and a soft beep, for a machine without a camera. Sound starts only from a click. */
export function drawnCamera() {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const pen = canvas.getContext('2d');
  const oval = (color, x, y, across, down = across) => {
    pen.fillStyle = color;
    pen.beginPath();
    pen.ellipse(x, y, across, down, 0, 0, 2 * Math.PI);
    pen.fill();
  };
  // A hidden tab gets no animation frames, but its timers go on.
  const drawing = setInterval(() => {
    const y = 150 + 5 * Math.sin(Date.now() / 400);
    oval('#c5e7ff', 320, 180, 400);
    oval('white', 320, 380, 150, 140);
    oval('#1aa99e', 320, 255, 34, 45);
    oval('#3a2a22', 320, y - 14, 78);
    oval('#e0ac85', 320, y + 8, 66, 76);
    for (const x of [295, 345]) oval('#212121', x, y, 6);
    oval('#a5503f', 320, y + 44, 20, 6 + 3 * Math.sin(Date.now() / 150));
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
