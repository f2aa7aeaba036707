import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { fileSizeChecker, type Option } from '@/modules/selectors/media/constants';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { MediaChooserParams, MediaPayload } from '@/modules/selectors/types';
import { pickDocument, pickPhoto, takePhoto } from '@/platform/pictures/pickers';
import type { PickedFile } from '@/platform/pictures/pickers.types';
import { Language } from '@/texts/Language';

import { GetFiles } from '../cloud/GetFiles';
import { managePermissions } from '../components/GalleryCameraMicPermissions';
import { ALL_CHANNELS } from '../constants';
import { answerWith, maxPhotoSide, useUpload } from './handOver';
import { storedList } from './storedFiles';

const tellUnreadable = () => showError(Language.get('txt293'));

const pickers = {
  PHOTOS: () => pickPhoto(maxPhotoSide).catch(tellUnreadable),
  CAMERA: () => takePhoto(maxPhotoSide).catch(() => undefined),
  FILES: () =>
    pickDocument().catch((failure) => {
      logCrash('FilePicker')(failure);
      tellUnreadable();
    }),
};

export function useMediaChooser(params: MediaChooserParams) {
  const { skipPreview, targetOpt } = params;
  const navigation = useNavigation();
  const route = useRoute();
  const [setupTimer, answerTimer] = [useTimer(), useTimer()];
  const [phase, setPhase] = useState<'opening' | 'shortcut' | 'open' | 'answering'>('opening');
  const [hasPermission, setHasPermission] = useState<boolean>();
  const [picked, setPicked] = useState<PickedFile>();
  const cloud = useCloudFiles(params);

  function answer(record: MediaPayload) {
    setupTimer.stop();
    setPhase('answering');
    answerTimer.start(skipPreview ? 500 : 0, async () => {
      if (!(await waitForFocus(route))) return;
      if (!returnSelectorResult(params, ScreenNames.MediaChooser, answerWith(record))) navigation.goBack();
    });
  }

  const { upload, isUploading, giveUp } = useUpload(params, 'MediaChooser', (record) =>
    record ? answer(record) : showError('Upload failed.'),
  );

  const [pick, isPicking] = useAsyncAction(async (source: keyof typeof pickers) => {
    const file = await pickers[source]();
    if (!file || !(await waitForFocus(route))) return;
    if (!fileSizeChecker(file.size)) navigation.navigate('Modal__FileSizeExceeded');
    else if (skipPreview) void upload(file);
    else setPicked(file);
  });

  function choose(option: Option) {
    if (option === 'CLOUD') cloud.open();
    else if (hasPermission) void pick(option);
    else if (hasPermission === false) managePermissions();
  }

  const setUp = useEffectEvent(() => {
    setPhase(targetOpt ? 'shortcut' : 'open');
    if (!targetOpt) return;
    if (targetOpt !== 'CLOUD' || cloud.files.length) choose(targetOpt);
    setupTimer.start(300, () => setPhase('open'));
  });
  useEffect(() => setupTimer.start(50, () => setUp()), [setupTimer]);

  const isBusy = isUploading || phase === 'answering';
  function back() {
    if (phase === 'answering') return;
    if (isUploading) giveUp();
    else if (cloud.isShown) cloud.close();
    else if (picked) setPicked(undefined);
    else navigation.goBack();
  }
  useBackKey(back);

  return {
    ready: phase !== 'opening',
    isCovered: isBusy || phase === 'shortcut' || (cloud.isShown && cloud.isLoading),
    attach: () => picked && !isBusy && upload(picked),
    ...{ picked, isPicking, cloud, choose, answer, back, setHasPermission },
  };
}

function useCloudFiles({ targetCloudType, idType = ALL_CHANNELS }: MediaChooserParams) {
  const kind = targetCloudType === 'prescription' ? 'prescription' : 'id';
  const all = useAppSelector(({ Files }) => storedList(Files, kind)) ?? [];
  const [isShown, setIsShown] = useState(false);
  const { isBusy: isLoading, hasFailed } = useRead(
    async () => {
      const other = kind === 'id' ? 'prescription' : 'id';
      await Promise.all([GetFiles[kind](), GetFiles[other]().catch(() => {})]);
    },
    [kind],
    { enabled: isShown },
  );
  return {
    files: kind === 'id' && idType !== ALL_CHANNELS ? all.filter(({ idtype }) => idtype === idType) : all,
    ...{ isShown, isLoading, hasFailed },
    open: () => setIsShown(true),
    close: () => setIsShown(false),
  };
}
