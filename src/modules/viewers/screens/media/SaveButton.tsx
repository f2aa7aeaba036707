import { useEffect, useRef, useState } from 'react';

import { Button } from '@/components/buttons/Button';
import { saveState } from '@/modules/files/local/constants';
import type { FileName } from '@/modules/files/local/filePathCreator';
import { type DownloadHandle, saveFile } from '@/modules/files/local/saveFile';
import { systemName } from '@/platform/device/device';

const { DEFAULT, SAVING, SAVED, CANCELLED, ERROR } = saveState;
const [save, saving, saved] =
  systemName === 'ios' ? ['Save', 'Saving', 'Saved'] : ['Download', 'Downloading', 'Downloaded'];

const looks = {
  [DEFAULT]: { backgroundColor: 'rgba(0,153,255,1)', label: save },
  [SAVING]: { backgroundColor: '#d66700', label: `${saving}... (Press again to Cancel)` },
  [SAVED]: { backgroundColor: '#00D67F', label: `${saved}!` },
  [CANCELLED]: { backgroundColor: '#d61d00', label: 'Cancelled' },
  [ERROR]: { backgroundColor: '#d61d00', label: 'Error' },
};

/** In milliseconds. */
const toldFor = 4000;

/** Saves a picture or a video into the photo album, and tells how that went. */
export function SaveButton(file: FileName & { source?: string }) {
  const [state, setState] = useState<keyof typeof looks>(DEFAULT);
  const running = useRef<DownloadHandle>(undefined);
  useEffect(() => () => running.current?.cancel(), []);
  useEffect(() => {
    if (state !== SAVED && state !== CANCELLED) return;
    const timer = setTimeout(setState, toldFor, DEFAULT);
    return () => clearTimeout(timer);
  }, [state]);

  const end = (outcome: typeof state) => {
    running.current = undefined;
    setState(outcome);
  };
  const press = async () => {
    if (running.current) {
      running.current.cancel();
      return end(CANCELLED);
    }
    setState(SAVING);
    const saving = saveFile({ ...file, forDownload: true });
    running.current = saving;
    const outcome = await saving.done.then(
      () => SAVED,
      () => ERROR,
    );
    if (running.current === saving) end(outcome);
  };
  const { backgroundColor, label } = looks[state];
  return (
    <Button
      aria-live="polite"
      xClass="btn004Blue"
      title={label}
      style={{ backgroundColor, flexShrink: 1 }}
      onPress={press}
    />
  );
}
