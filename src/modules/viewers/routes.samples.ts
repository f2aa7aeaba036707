import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { settings } from '@/core/config';

const page = () => ({ url: `${settings.publicSiteURL}privacy` });
const sample = (name: string) => `${settings.filesURL}samples/${name}`;

export const samples: RouteSamples = {
  'Flow__Viewers/Webview': page,
  'Flow__Viewers/OldWebview': page,
  'Rezid__Viewers/FileViewer': async ({ records: { own } }) => ({
    ...(await control.post<object>(`/records/${own.token}/files`, { kind: 'prescription' })),
    cloudFileType: 'session',
  }),
  'Flow__Viewers/EducMaterial': ({ records: { own } }) => ({ uploadid: `bloodPressure${own.token}` }),
  'Flow__Viewers/PDFViewer': () => ({ url: sample('guide.pdf') }),
  'Flow__Viewers/MediaViewer': () => ({ url: sample('photo.jpg'), uploadid: 'photo.jpg' }),
  'Flow__Viewers/MapViewer': () => ({
    mapViewerType: 'HPBranchInfo',
    data: { branchName: 'Makati', latitude: 14.55, longitude: 121.02 },
  }),
  Modal__FileDownloader: () => ({ sources: { pdf: { uri: sample('guide.pdf') } }, sourceType: 'pdf' }),
};

export const resilienceCases: ResilienceCases = {
  'Flow__Viewers/Webview': { whyLoading: 'It lies under the browser’s tab until that closes.' },
};
