import { useRef, useState } from 'react';

import { logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { resolveURL } from '@/core/requests/apiBase';
import { useAppSelector } from '@/core/store/useAppSelector';
import { clamp } from '@/core/values';
import { educUploadIDCreator } from '@/modules/files/cloud/educUploadID';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { fetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { ENDPOINTS } from '@/modules/files/endpoints';
import { postAnalytics } from '@/modules/files/service';

import type { Sources } from '../../shownFile/constants';
import { useShownFile } from '../../shownFile/useShownFile';
import type { ViewerParams } from '../../types';
import { fetchMaterialPage } from './materialPage';

/** What is known of a material; a chat may open one before that has come. */
export function useMaterialRecord(uploadid = '') {
  const record = useAppSelector((state) => state.Files.cache.educ?.account?.[uploadid]);
  const isWanted = !!uploadid && !record;
  return { record, ...useRead(() => GetFiles.educ({ uploadid, infoOnly: true }), [uploadid], { enabled: isWanted }) };
}

/** The files of a material, one at a time. A material without files is a page. */
export function useMaterial(material: ViewerParams) {
  const { files = [], token = '', materialid } = material;
  const id = material.msgid || material.uploadid || '';
  const [currentFile, setCurrentFile] = useState(0);
  const entry = files[currentFile];
  const uploadid = entry ? educUploadIDCreator(id, entry.key) : material.uploadid;
  const found = useRef(new Map<string | undefined, Sources>());
  const isCounted = useRef(false);

  function countView() {
    if (!materialid || isCounted.current) return;
    isCounted.current = true;
    postAnalytics(token, materialid).catch(() => {
      isCounted.current = false;
    });
  }

  async function lookUp(): Promise<Sources> {
    if (entry) {
      const uri = await fetchFileURL({ cloudFileType: 'educ', uploadid });
      return uri ? { remote: { uri } } : {};
    }
    const html = material.pxmaterialtype === 'custom' ? await fetchMaterialPage(id, material.title) : undefined;
    return { params: { uri: resolveURL(ENDPOINTS.educView(id)), html, isWebView: true } };
  }

  const file = useShownFile({
    uploadid,
    async findSources(cause) {
      const known = found.current.get(uploadid);
      if (known && cause === 'opening') return known;
      if (cause !== 'retry') logEvent('PrescriptionView_UploadID')({ token, uploadid, name: 'educ' });
      countView();
      const sources = await lookUp();
      if (sources.remote) found.current.set(uploadid, sources);
      return sources;
    },
    details: { uploadid, materialid, token },
  });

  const turn = (step: number) => setCurrentFile((now) => clamp(now + step, 0, files.length - 1));
  return { file, entry, currentFile, count: files.length, turn };
}
