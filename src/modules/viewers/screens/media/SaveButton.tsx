/*
 * Runs one download at a time, with a status that decides the button's label and colour. A press
 * starts a download or cancels the current one, depending on whether the ref holds a handle.
 * "Saved" and "Cancelled" return to the default after a delay, while "Error" stays until the next
 * press, which tries again.
 */
import { useEffect, useRef, useState } from 'react';

import { Button } from '@/components/buttons/Button';
import { saveState } from '@/modules/files/local/constants';
import type { FilePathOptions } from '@/modules/files/local/filePathCreator';
import { type DownloadHandle, saveFile } from '@/modules/files/local/saveFile';
import { systemName } from '@/platform/device/device';

const { DEFAULT, SAVING, SAVED, CANCELLED, ERROR } = saveState;
const [saveLabel, savingLabel, savedLabel] =
  systemName === 'ios' ? ['Save', 'Saving', 'Saved'] : ['Download', 'Downloading', 'Downloaded'];

const appearances = {
  [DEFAULT]: { backgroundColor: 'rgba(0,153,255,1)', label: saveLabel },
  [SAVING]: { backgroundColor: '#d66700', label: `${savingLabel}... (Press again to Cancel)` },
  [SAVED]: { backgroundColor: '#00D67F', label: `${savedLabel}!` },
  [CANCELLED]: { backgroundColor: '#d61d00', label: 'Cancelled' },
  [ERROR]: { backgroundColor: '#d61d00', label: 'Error' },
};
type SaveStatus = keyof typeof appearances;

/** How long the button shows "Saved!" or "Cancelled". */
const resultDurationMs = 4000;

/** Saves an image or a video in the photo album. Shows the progress, and cancels the download on a second press. */
export function SaveButton(file: FilePathOptions & { source?: string }) {
  const [saveStatus, setSaveStatus] = useState<SaveStatus>(DEFAULT);
  // A ref changes immediately, without waiting for a render, so a quick second press finds the
  // handle and cancels.
  const currentDownloadRef = useRef<DownloadHandle>(undefined);
  // Leaving the screen cancels a download that is still running.
  useEffect(() => () => currentDownloadRef.current?.cancel(), []);
  useEffect(() => {
    if (saveStatus !== SAVED && saveStatus !== CANCELLED) return;
    const timer = setTimeout(() => setSaveStatus(DEFAULT), resultDurationMs);
    // Without this cleanup, a download started one second after "Cancelled" would lose its
    // "Saving" label three seconds later, when the old timer fires.
    return () => clearTimeout(timer);
  }, [saveStatus]);

  const finishDownload = (result: SaveStatus) => {
    currentDownloadRef.current = undefined;
    setSaveStatus(result);
  };
  const handlePress = async () => {
    if (currentDownloadRef.current) {
      currentDownloadRef.current.cancel();
      return finishDownload(CANCELLED);
    }
    setSaveStatus(SAVING);
    const download = saveFile({ ...file, forDownload: true });
    currentDownloadRef.current = download;
    // Both outcomes become a status, so a failed download doesn't make `handlePress` reject.
    const result = await download.savedFilePromise.then(
      () => SAVED,
      () => ERROR,
    );
    // The patient may have cancelled this download and started another one.
    if (currentDownloadRef.current === download) finishDownload(result);
  };
  const { backgroundColor, label } = appearances[saveStatus];
  return (
    <Button
      aria-live="polite"
      xClass="btn004Blue"
      title={label}
      style={{ backgroundColor, flexShrink: 1 }}
      onPress={handlePress}
    />
  );
}
