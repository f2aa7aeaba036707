import { useNavigation } from '@react-navigation/native';

import { ScreenNames } from '@/modules/selectors/routeNames';
import type { CameraRollParams, MediaChooserParams, MediaPayload, MediaResult } from '@/modules/selectors/types';

/** Which screen picks and uploads the files, and what it is told. */
export type FileSelector = {
  selectorType?: 'MediaChooser' | 'CameraRoll';
  mediaChooserParams?: MediaChooserParams;
  cameraRollParams?: CameraRollParams;
};

export const filesIn = (value: unknown): MediaPayload[] => (Array.isArray(value) ? value : []);

export function useFileSelector({ selectorType, mediaChooserParams, cameraRollParams }: FileSelector) {
  const navigation = useNavigation();
  return ({ initialValue, ...request }: CameraRollParams) =>
    selectorType === 'CameraRoll'
      ? navigation.navigate(ScreenNames.CameraRoll, { ...request, initialValue, ...cameraRollParams })
      : navigation.navigate(ScreenNames.MediaChooser, { ...request, ...mediaChooserParams });
}

const fileSelectors: unknown[] = [ScreenNames.CameraRoll, ScreenNames.MediaChooser];

/** The files with the answered one among them; nothing where the answer brings no file. */
export function withAnswer(files: MediaPayload[], answer: MediaResult, multiple?: boolean): MediaPayload[] | undefined {
  const { __selectorSource, mediaPayload, individualItemIndex: place = -1 } = answer;
  if (!mediaPayload || !fileSelectors.includes(__selectorSource)) return;
  if (!multiple) return [mediaPayload];
  return place in files ? files.map((file, at) => (at === place ? mediaPayload : file)) : [...files, mediaPayload];
}

export const withoutFile = (files: MediaPayload[], place: number) => files.filter((_, at) => at !== place);
