/*
 * Supplies the params with which tests can open each viewer route, and the reason why one of the
 * routes stays in a loading state. Most samples are fixed values, but the file viewer's sample
 * first creates a prescription through the sandbox, so it is asynchronous.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { sandbox } from '@test/sandbox';

import { settings } from '@/core/config';

/**
 * The path is appended without a slash, so the setting itself must end in one.
 */
const createPageParams = () => ({ url: `${settings.publicSiteURL}privacy` });
const getSampleURL = (fileName: string) => `${settings.filesURL}samples/${fileName}`;

export const samples: RouteSamples = {
  'Flow__Viewers/Webview': createPageParams,
  'Flow__Viewers/OldWebview': createPageParams,
  'Rezid__Viewers/FileViewer': async ({ records: { own } }) => ({
    ...(await sandbox.post<object>(`/records/${own.token}/files`, { kind: 'prescription' })),
    cloudFileType: 'session',
  }),
  'Flow__Viewers/EducMaterial': ({ records: { own } }) => ({ uploadid: `bloodPressure${own.token}` }),
  'Flow__Viewers/PDFViewer': () => ({ url: getSampleURL('guide.pdf') }),
  'Flow__Viewers/MediaViewer': () => ({ url: getSampleURL('photo.jpg'), uploadid: 'photo.jpg' }),
  'Flow__Viewers/MapViewer': () => ({
    mapViewerType: 'HPBranchInfo',
    data: { branchName: 'Makati', latitude: 14.55, longitude: 121.02 },
  }),
  // `sourceType` must be a key of `sources`, because the modal looks up its URL there.
  Modal__FileDownloader: () => ({ sources: { pdf: { uri: getSampleURL('guide.pdf') } }, sourceType: 'pdf' }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__Viewers/Webview': {
    whyLoading: 'The screen shows a spinner behind the browser tab until the patient closes the tab.',
  },
};
