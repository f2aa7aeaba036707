import { globSync } from 'node:fs';
import { act, render, renderHook } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Networking } from 'react-native';

import { deleteLocalFiles } from '@/modules/files/local/localFiles';
import { useVoiceRecorder } from '@/platform/call/voice';
import { PdfView } from '@/platform/pdf/PdfView';
import { pickDocument, pickPhoto } from '@/platform/pictures/pickers';
import { captureView } from '@/platform/sharing/screenshot';

import { writePhoneFile } from './writePhoneFile';

declare const phoneDisk: string;
const onDisk = () => globSync('**/*.*', { cwd: phoneDisk }).sort();

it('leaves no document, picture, voice or cookie on the phone once the account has gone', async () => {
  const appsOwn = ['cache/ExponentAsset-5e.pdf', 'cache/WebView/page.js'];
  for (const file of [...appsOwn, 'files/received/letter.pdf']) writePhoneFile(file);
  // Where React Native's own pictures are kept.
  writePhoneFile('cache/image_cache/v2/portrait.cnt');
  const clearPictures = jest.spyOn(Image, 'clearDiskCache');
  const clearCookies = jest.spyOn(Networking, 'clearCookies').mockImplementation();

  await pickDocument();
  expect(await pickPhoto(1024)).toMatchObject({ type: 'image/jpeg' });
  await render(<PdfView source="https://files.example/letter.pdf" />);
  for (const view of [1, 2]) await captureView(view);
  const { result: voice } = await renderHook(useVoiceRecorder);
  await act(async () => voice.current.record());
  expect(onDisk()).toHaveLength(10);

  await deleteLocalFiles();
  expect(onDisk()).toEqual(appsOwn);
  expect(clearPictures).toHaveBeenCalled();
  expect(clearCookies).toHaveBeenCalled();
});
