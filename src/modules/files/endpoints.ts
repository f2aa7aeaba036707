import { appConfig, settings } from '@/core/config';
import { path, type QueryValues, query } from '@/core/requests/path';

export const ENDPOINTS = {
  /** What the doctors sent, not what the patient did. */
  receivedFiles: (more?: QueryValues) => `/messages/session/files${query({ sender: 'doctor', ...more })}`,
  channelFiles: (channel: string) => path`/messages/session/${channel}/files`,
  sessionFile: (uploadid: string) => path`/messages/files/${uploadid}`,
  sessionUpload: (channel: string) => path`/messages/upload/${channel}`,

  attachments: '/messages/attachment',
  attachment: (uploadid: string) => `/messages/attachment${query({ uploadid })}`,

  ids: (idtype?: string) => `/ids${query({ idtype })}`,
  id: (docid: string) => path`/ids/${docid}`,
  prescriptions: '/prescriptions',
  prescription: (docid: string) => path`/prescriptions/${docid}`,

  orderAttachments: (orderid: string) => path`/messages/ordermessages/${orderid}/attachment`,
  orderAttachment: (orderid: string, uploadid: string) => path`/messages/ordermessages/${orderid}/file/${uploadid}`,
  orderPublicFile: (uploadid: string) => path`/messages/ordermessages/public/file/${uploadid}`,
  orderFile: (orderid: string, uploadid: string) => path`/medicine/account/orders/${orderid}/files/${uploadid}`,

  labResults: (more: QueryValues = {}) => `/messages/labresults${query(more)}`,
  labResult: (uploadid: string) => path`/messages/labresults/${uploadid}`,

  educMaterials: '/pxmaterials',
  educMaterial: (material: string) => path`/pxmaterials/${material}`,
  educView: (material: string) => path`/pxmaterials/${material}/view`,
  educPDF: (material: string) => path`/pxmaterials/${material}/pdf`,
  educFile: (material: string, key: string) => path`/pxmaterials/${material}/files/${key}`,
  educAnalytics: () => `${settings.insightURL}${appConfig.debugMode ? 'dev' : 'prod'}/analytics`,

  profilePicture: '/patient/account/profileupload',
  letter: '/hmo/eloa',
};
