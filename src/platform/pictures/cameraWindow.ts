/*
 * Opens the device's camera as a media stream and, where a photo is wanted, shows it in a
 * full-screen modal dialog built from plain DOM elements. The stream is requested before the
 * dialog exists, so a refused camera rejects without leaving anything on the page. Afterwards one
 * promise decides the outcome, and its `finally` releases the back key handler, the observer, the
 * camera and the dialog together.
 */
import { onBackKey } from '../input/backKey';

export function openCamera(facing: 'front' | 'back'): Promise<MediaStream> {
  // A plain `facingMode` is a preference and not a condition: a laptop with only a front camera
  // still gives a stream for 'back'.
  const facingMode = facing === 'front' ? 'user' : 'environment';
  return navigator.mediaDevices.getUserMedia({ video: { facingMode } });
}

export function closeCamera(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

const css = {
  dialog:
    'width:100%;height:100%;max-width:none;max-height:none;margin:0;padding:0;border:0;background:#000;' +
    'display:grid;grid-template:minmax(0,1fr) 120px/1fr auto 1fr;place-items:center',
  video: 'grid-column:1/-1;width:100%;height:100%;object-fit:contain',
  cancelButton: 'padding:14px;border:0;background:none;color:#fff;font:16px D-DIN,sans-serif;cursor:pointer',
  shutterButton: 'width:72px;height:72px;border:8px double #000;border-radius:50%;background:#fff;cursor:pointer',
};

function createElement<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  cssText: string,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
) {
  const element = Object.assign(document.createElement(tag), properties);
  element.style.cssText = cssText;
  return element;
}

/** Replaces the phone's camera app in a browser. Returns the photo, or undefined if the user cancels. */
export async function openCameraWindow(): Promise<Blob | undefined> {
  const stream = await openCamera('back');
  const dialog = createElement('dialog', css.dialog, { ariaLabel: 'Camera' });
  const videoProperties = { srcObject: stream, autoplay: true, muted: true, playsInline: true };
  const video = createElement('video', css.video, videoProperties);
  const cancelButton = createElement('button', css.cancelButton, { textContent: 'Cancel' });
  const shutterButton = createElement('button', css.shutterButton, { ariaLabel: 'Take photo', disabled: true });
  dialog.append(video, cancelButton, shutterButton);
  document.body.append(dialog);
  dialog.showModal();

  const removeBackKeyHandler = onBackKey(() => {
    dialog.close();
    return true;
  });
  // An incoming call makes this dialog inert. Close the dialog then, so that it doesn't cover the call.
  const inertObserver = new MutationObserver(() => dialog.close());
  inertObserver.observe(dialog, { attributeFilter: ['inert'] });
  return new Promise<Blob | undefined>((resolve) => {
    video.onloadeddata = () => shutterButton.removeAttribute('disabled');
    // The promise now follows the capture, so the camera stops only once the frame is encoded, and
    // a failed capture rejects after the same cleanup.
    shutterButton.onclick = () => resolve(captureFrame(video));
    cancelButton.onclick = () => dialog.close();
    // Cancel, the back key, Escape and an inert dialog all end here.
    dialog.onclose = () => resolve(undefined);
  }).finally(() => {
    removeBackKeyHandler();
    inertObserver.disconnect();
    closeCamera(stream);
    // After a photo, the dialog is still open. Removing it also closes it.
    dialog.remove();
  });
}

function captureFrame(video: HTMLVideoElement): Promise<Blob> {
  const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight);
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  // Without a `type` this gives a PNG, so the photo loses no quality before its later conversion
  // to JPEG.
  return canvas.convertToBlob();
}
