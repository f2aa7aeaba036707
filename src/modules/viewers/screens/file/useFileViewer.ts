import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { fetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { PageTypes } from '@/modules/files/kinds';
import { CheckLocalForFileByName } from '@/modules/files/local/localFiles';
import { urlResolver } from '@/modules/files/local/names';
import { getReceivedFiles } from '@/modules/files/service';
import { getTitle, getTitleHeader } from '@/modules/files/titles';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { systemName } from '@/platform/device/device';

import { openWebLink } from '../../content/openWebLink';
import type { Source, Sources, SourceType } from '../../content/sources';
import { useFileLoader } from '../../content/useFileLoader';
import { defaultBannerConfig } from '../../orderButton/types';
import type { ViewerParams } from '../../types';
import { viewerTitleCreator } from './viewerTitleCreator';

export type FileViewerState = ReturnType<typeof useFileViewer>;

export function useFileViewer(routeParams: ViewerParams) {
  const navigation = useNavigation();
  const storedFile = useAppSelector((state) => state.Files.cache.all[routeParams.uploadid ?? '']);
  const patientToken = routeParams.token ?? storedFile?.token;
  const patientRecord = usePatientRecord(patientToken);
  const { doctor, patient } = useDoctorAndPatient(patientToken);

  const screenParams = useMemo((): ViewerParams => {
    // Route params replace the stored fields, but undefined params don't.
    const definedParams = Object.entries(routeParams).filter(([, value]) => value !== undefined);
    const file: ViewerParams = { ...storedFile, ...Object.fromEntries(definedParams) };
    const doctorName = doctor?.displayname || doctor?.name;
    const title = getTitle(getTitleHeader(file), doctorName);
    return { ...file, title, doctorName, patientName: patient?.displayname };
  }, [storedFile, routeParams, doctor, patient]);

  const fileListQuery = useFileListQuery(patientRecord, routeParams.__shouldFetchTokenFiles);
  const [bannerConfig, setBannerConfig] = useState(defaultBannerConfig);

  const { uploadid, cloudFileType, token, pagetype } = screenParams;
  const openInOtherApp = ({ uri }: Source, sourceType: SourceType) => {
    if (sourceType !== 'local' && navigation.isFocused()) openWebLink(uri);
  };
  const loader = useFileLoader({
    // Without `cloudFileType`, the app can't fetch a URL, so leave out the id to show an error.
    uploadid: cloudFileType ? uploadid : undefined,
    findSources(reason) {
      const isAutomaticRetry = reason === 'retry';
      if (!isAutomaticRetry) {
        logEvent('PrescriptionView_UploadID')({ token: token ?? '', uploadid, name: cloudFileType });
      }
      return findSources(screenParams);
    },
    isUnsupported: isFileUnsupported(screenParams),
    onUnsupported: openInOtherApp,
    details: { uploadid, cloudFileType, token, pagetype },
  });

  const title = viewerTitleCreator(screenParams, doctor);
  return { screenParams, storedFile, title, loader, fileListQuery, bannerConfig, setBannerConfig };
}

/** Android's PDF viewer can't show files with this `customform`. */
const formOnlyForIOS = 'Brachiocephalic Cannulation Clearance';
const isFileUnsupported = ({ pagetype, customform }: ViewerParams) =>
  systemName !== 'ios' && pagetype === PageTypes.customform && customform === formOnlyForIOS;

/** Finds the file's URLs: from the back end, from the screen's params, and of the cached copy on the phone. */
async function findSources(screenParams: ViewerParams): Promise<Sources> {
  let fetchedURL: string | undefined;
  let failure: { error: unknown } | undefined;
  try {
    fetchedURL = await fetchFileURL(screenParams);
  } catch (error) {
    failure = { error };
  }
  const otherSources = await findOtherSources(screenParams);
  const hasOtherSource = !!otherSources.params || !!otherSources.local;
  // After an outage, the loader needs the error to decide that it should retry.
  if (failure && !hasOtherSource) throw failure.error;
  return fetchedURL ? { remote: { uri: fetchedURL }, ...otherSources } : otherSources;
}

async function findOtherSources({ uploadid, channelid, url, uri }: ViewerParams): Promise<Omit<Sources, 'remote'>> {
  const urlFromParams = url || uri;
  const { cacheExists, cachePath } = await CheckLocalForFileByName({ channelid, uploadid });
  return {
    ...(urlFromParams && { params: { uri: urlFromParams } }),
    ...(cacheExists && { local: { uri: urlResolver(cachePath) } }),
  };
}

/**
 * Fetches the patient's files if a link has opened the viewer. The order button depends on the file's type and coupons,
 * which a link doesn't contain.
 */
function useFileListQuery(patientRecord: TokenObject | undefined, isListNeeded?: boolean) {
  const listQuery = useQuery(
    async () => {
      // The retry button can call this function even if `enabled` is false.
      if (!patientRecord) return Promise.reject();
      return getReceivedFiles(patientRecord);
    },
    [patientRecord],
    { enabled: isListNeeded && !!patientRecord },
  );
  return { isReady: !isListNeeded || listQuery.isLoaded, isLoading: listQuery.isBusy, refresh: listQuery.refresh };
}
