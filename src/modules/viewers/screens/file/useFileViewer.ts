import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { fetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { extensionExtractor, isVIDIMG } from '@/modules/files/extensions';
import { PageTypes } from '@/modules/files/kinds';
import { CheckLocalForFileByName } from '@/modules/files/local/localFiles';
import { urlResolver } from '@/modules/files/local/names';
import { getReceivedFiles } from '@/modules/files/service';
import { getTitle, getTitleHeader } from '@/modules/files/titles';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { systemName } from '@/platform/device/device';

import { withoutBanner } from '../../orderButton/types';
import type { Sources } from '../../shownFile/constants';
import { openWebLink } from '../../shownFile/openWebLink';
import { useShownFile } from '../../shownFile/useShownFile';
import type { ViewerParams } from '../../types';
import { viewerTitleCreator } from './viewerTitleCreator';

export type FileViewerState = ReturnType<typeof useFileViewer>;

export function useFileViewer(params: ViewerParams) {
  const navigation = useNavigation();
  const record = useAppSelector((state) => state.Files.cache.all[params.uploadid ?? '']);
  const tokenObject = useValidRecord(params.token ?? record?.token);
  const { doctor, patient } = useDoctorAndPatient(params.token ?? record?.token);
  const screenParams = useMemo((): ViewerParams => {
    const given = Object.entries(params).filter(([, value]) => value !== undefined);
    const known: ViewerParams = { ...record, ...Object.fromEntries(given) };
    const doctorName = doctor?.displayname || doctor?.name;
    return {
      ...known,
      title: getTitle(getTitleHeader(known), doctorName),
      doctorName,
      patientName: patient?.displayname,
    };
  }, [record, params, doctor, patient]);

  const tokenFiles = useTokenFiles(tokenObject, params.__shouldFetchTokenFiles);
  const [bannerConfig, setBannerConfig] = useState(withoutBanner);
  const { uploadid, cloudFileType, token, pagetype } = screenParams;
  const file = useShownFile({
    uploadid: cloudFileType ? uploadid : undefined,
    findSources(cause) {
      if (cause !== 'retry')
        logEvent('PrescriptionView_UploadID')({ token: token ?? '', uploadid, name: cloudFileType });
      return findSources(screenParams);
    },
    isUnsupported: isFileUnsupported(screenParams),
    onUnsupported: ({ uri }, type) => type !== 'local' && navigation.isFocused() && openWebLink(uri),
    details: { uploadid, cloudFileType, token, pagetype },
  });

  const title = viewerTitleCreator(screenParams, doctor);
  return { screenParams, record, title, file, tokenFiles, bannerConfig, setBannerConfig };
}

/** Android's PDF view can't draw this one form. */
const isFileUnsupported = ({ pagetype, customform }: ViewerParams) =>
  systemName !== 'ios' && pagetype === PageTypes.customform && customform === 'Brachiocephalic Cannulation Clearance';

async function findSources(file: ViewerParams): Promise<Sources> {
  const { uploadid, channelid } = file;
  const asked = fetchFileURL(file);
  const remote = await asked.catch(() => undefined);
  const given = file.url || file.uri;
  const filename = isVIDIMG(extensionExtractor(uploadid)) ? file.filename : file.msg;
  const { cacheExists, cachePath } = await CheckLocalForFileByName({ filename, channelid, uploadid });
  // Why nothing was found tells whether another try is of use.
  if (!given && !cacheExists) await asked;
  return {
    ...(remote && { remote: { uri: remote } }),
    ...(given && { params: { uri: given } }),
    ...(cacheExists && { local: { uri: urlResolver(cachePath) } }),
  };
}

/** A link names only the file's id. Its coupons and its kind come with the list of the patient's files. */
function useTokenFiles(tokenObject: TokenObject | undefined, areNeeded?: boolean) {
  const { isLoaded, isBusy, refresh } = useRead(
    async () => (tokenObject ? getReceivedFiles(tokenObject) : Promise.reject()),
    [tokenObject],
    { enabled: areNeeded && !!tokenObject },
  );
  return { areKnown: !areNeeded || isLoaded, isLoading: isBusy, fetch: refresh };
}
