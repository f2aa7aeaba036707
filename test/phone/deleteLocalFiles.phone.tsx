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

declare const phoneStoragePath: string;
const listPhoneFiles = () => globSync('**/*.*', { cwd: phoneStoragePath }).sort();

it('deletes all documents, pictures, voice recordings and cookies when the patient signs out', async () => {
  const filesToKeep = ['cache/ExponentAsset-5e.pdf', 'cache/WebView/page.js'];
  for (const file of filesToKeep) writePhoneFile(file);
  writePhoneFile('files/received/letter.pdf');
  writePhoneFile('cache/image_cache/v2/portrait.cnt');
  const clearDiskCache = jest.spyOn(Image, 'clearDiskCache');
  const clearCookies = jest.spyOn(Networking, 'clearCookies').mockImplementation();

  await pickDocument();
  expect(await pickPhoto(1024)).toMatchObject({ type: 'image/jpeg' });
  await render(<PdfView source="https://files.example/letter.pdf" />);
  for (const view of [1, 2]) await captureView(view);
  const { result: voiceRecorder } = await renderHook(useVoiceRecorder);
  await act(async () => voiceRecorder.current.record());
  expect(listPhoneFiles()).toHaveLength(10);

  await deleteLocalFiles();
  expect(listPhoneFiles()).toEqual(filesToKeep);
  expect(clearDiskCache).toHaveBeenCalled();
  expect(clearCookies).toHaveBeenCalled();
});
