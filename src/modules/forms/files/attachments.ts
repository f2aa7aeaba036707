import { useNavigation } from '@react-navigation/native';

import { ScreenNames } from '@/modules/selectors/routeNames';
import type { CameraRollParams, MediaChooserParams, MediaPayload, MediaResult } from '@/modules/selectors/types';

export type FileSelector = {
  /** The default is "MediaChooser". */
  selectorType?: 'MediaChooser' | 'CameraRoll';
  mediaChooserParams?: MediaChooserParams;
  cameraRollParams?: CameraRollParams;
};

export const getAttachedFiles = (value: unknown): MediaPayload[] => (Array.isArray(value) ? value : []);

export function useFileSelector({ selectorType, mediaChooserParams, cameraRollParams }: FileSelector) {
  const navigation = useNavigation();
  return ({ initialValue, ...commonParams }: CameraRollParams) => {
    // `initialValue` is the attached file that the patient wants to replace. Only the camera roll can show this file.
    if (selectorType === 'CameraRoll') {
      navigation.navigate(ScreenNames.CameraRoll, { ...commonParams, initialValue, ...cameraRollParams });
    } else {
      navigation.navigate(ScreenNames.MediaChooser, { ...commonParams, ...mediaChooserParams });
    }
  };
}

const fileSelectorRoutes: unknown[] = [ScreenNames.CameraRoll, ScreenNames.MediaChooser];

/** Returns `undefined` if the patient has selected no file. */
export function addSelectedFile(
  files: MediaPayload[],
  result: MediaResult,
  allowsMultiple?: boolean,
): MediaPayload[] | undefined {
  const { __selectorSource, mediaPayload: selectedFile, individualItemIndex: replacedIndex } = result;
  if (!selectedFile || !fileSelectorRoutes.includes(__selectorSource)) return undefined;
  if (!allowsMultiple) return [selectedFile];
  const isReplacement = replacedIndex !== undefined && replacedIndex in files;
  if (!isReplacement) return [...files, selectedFile];
  return files.map((file, index) => (index === replacedIndex ? selectedFile : file));
}

export const removeFile = (files: MediaPayload[], removedIndex: number) =>
  files.filter((_file, index) => index !== removedIndex);
