import { onBackKey } from '../input/backKey';

export const openCamera = (facing: 'front' | 'back') =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: facing === 'front' ? 'user' : 'environment' } });

export function closeCamera(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

const looks = {
  window:
    'width:100%;height:100%;max-width:none;max-height:none;margin:0;padding:0;border:0;background:#000;' +
    'display:grid;grid-template:minmax(0,1fr) 120px/1fr auto 1fr;place-items:center',
  video: 'grid-column:1/-1;width:100%;height:100%;object-fit:contain',
  cancel: 'padding:14px;border:0;background:none;color:#fff;font:16px D-DIN,sans-serif;cursor:pointer',
  shutter: 'width:72px;height:72px;border:8px double #000;border-radius:50%;background:#fff;cursor:pointer',
};

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  look: string,
  settings: Partial<HTMLElementTagNameMap[Tag]>,
) {
  const made = Object.assign(document.createElement(tag), settings);
  made.style.cssText = look;
  return made;
}

/** Stands in for the phone's camera app: shows what the camera sees, and gives the picture that is taken. */
export async function openCameraWindow(): Promise<Blob | undefined> {
  const stream = await openCamera('back');
  const dialog = element('dialog', looks.window, { ariaLabel: 'Camera' });
  const video = element('video', looks.video, { srcObject: stream, autoplay: true, muted: true, playsInline: true });
  const cancel = element('button', looks.cancel, { textContent: 'Cancel' });
  const shutter = element('button', looks.shutter, { ariaLabel: 'Take photo', disabled: true });
  dialog.append(video, cancel, shutter);
  document.body.append(dialog);
  dialog.showModal();

  const stopListening = onBackKey(() => {
    dialog.close();
    return true;
  });
  // A call that comes in takes the keys, and would ring unseen beneath the window.
  const watcher = new MutationObserver(() => dialog.close());
  watcher.observe(dialog, { attributeFilter: ['inert'] });
  return new Promise<Blob | undefined>((resolve) => {
    video.onloadeddata = () => shutter.removeAttribute('disabled');
    shutter.onclick = () => resolve(frameOf(video));
    cancel.onclick = () => dialog.close();
    dialog.onclose = () => resolve(undefined);
  }).finally(() => {
    stopListening();
    watcher.disconnect();
    closeCamera(stream);
    dialog.remove();
  });
}

function frameOf(video: HTMLVideoElement): Promise<Blob> {
  const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight);
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  return canvas.convertToBlob();
}
