import { useRef, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { resolveURL } from '@/core/requests/apiBase';
import { useAppSelector } from '@/core/store/useAppSelector';
import { clamp } from '@/core/values';
import { educUploadIDCreator } from '@/modules/files/cloud/educUploadID';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { fetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { ACCOUNT_KEY } from '@/modules/files/constants';
import { ENDPOINTS } from '@/modules/files/endpoints';
import { postAnalytics } from '@/modules/files/service';

import type { Sources } from '../../content/sources';
import { useFileLoader } from '../../content/useFileLoader';
import type { ViewerParams } from '../../types';
import { fetchMaterialPage } from './fetchMaterialPage';

/** Returns an educational material from the store. If the material is missing, fetches it into the store. */
export function useStoredMaterial(uploadid = '') {
  // The store keeps educational materials for the whole account, not for a patient record.
  const storedMaterial = useAppSelector(({ Files }) => Files.cache.educ?.[ACCOUNT_KEY]?.[uploadid]);
  const shouldFetch = !!uploadid && !storedMaterial;
  const fetchIntoStore = () => GetFiles.educ({ uploadid, infoOnly: true });
  const { hasFailed, refresh } = useQuery(fetchIntoStore, [uploadid], { enabled: shouldFetch });
  return { storedMaterial, hasFailed, refresh };
}

/** Loads the files of an educational material, one at a time. A material without files is a web page. */
export function useMaterial(material: ViewerParams) {
  const { files = [], token: recordToken = '', materialid: materialId } = material;
  const materialUploadId = material.msgid || material.uploadid || '';
  const [fileIndex, setFileIndex] = useState(0);
  const currentFile = files[fileIndex];
  const uploadid = currentFile ? educUploadIDCreator(materialUploadId, currentFile.key) : material.uploadid;
  const fetchedSourcesRef = useRef(new Map<string | undefined, Sources>());
  const isViewCountedRef = useRef(false);

  function countView() {
    if (!materialId || isViewCountedRef.current) return;
    isViewCountedRef.current = true;
    postAnalytics(recordToken, materialId).catch(() => {
      isViewCountedRef.current = false;
    });
  }

  async function fetchSources(): Promise<Sources> {
    if (currentFile) {
      const fileURL = await fetchFileURL({ cloudFileType: 'educ', uploadid });
      return fileURL ? { remote: { uri: fileURL } } : {};
    }
    const isWrittenByDoctor = material.pxmaterialtype === 'custom';
    const html = isWrittenByDoctor ? await fetchMaterialPage(materialUploadId, material.title) : undefined;
    const pageURL = resolveURL(ENDPOINTS.educMaterialPage(materialUploadId));
    return { params: { uri: pageURL, html, isWebView: true } };
  }

  const loader = useFileLoader({
    uploadid,
    async findSources(reason) {
      // If this file was open before, reuse its URL. After an error, fetch a new URL, in case the old one has expired.
      const fetchedSources = fetchedSourcesRef.current.get(uploadid);
      if (fetchedSources && reason === 'opening') return fetchedSources;

      const isAutomaticRetry = reason === 'retry';
      if (!isAutomaticRetry) logEvent('PrescriptionView_UploadID')({ token: recordToken, uploadid, name: 'educ' });
      countView();
      const sources = await fetchSources();
      if (sources.remote) fetchedSourcesRef.current.set(uploadid, sources);
      return sources;
    },
    details: { uploadid, materialid: materialId, token: recordToken },
  });

  const changeFile = (step: 1 | -1) =>
    setFileIndex((previousIndex) => clamp(previousIndex + step, 0, files.length - 1));
  return {
    loader,
    currentFile,
    fileIndex,
    fileCount: files.length,
    showPreviousFile: () => changeFile(-1),
    showNextFile: () => changeFile(1),
  };
}
