/*
 * Builds the request paths for the files of chats, orders, lab results, prescriptions, ids and
 * educational materials. Fixed paths are plain strings. Paths with ids or filters are functions,
 * which use `path` for segments and `query` for parameters.
 */
import { appConfig, settings } from '@/core/config';
import { path, type QueryValues, query } from '@/core/requests/path';

export const ENDPOINTS = {
  // The caller's values come after the default, so a `sender` in `queryValues` replaces "doctor".
  receivedFiles: (queryValues?: QueryValues) => `/messages/session/files${query({ sender: 'doctor', ...queryValues })}`,
  channelFiles: (channel: string) => path`/messages/session/${channel}/files`,
  sessionFile: (uploadid: string) => path`/messages/files/${uploadid}`,
  sessionUpload: (channel: string) => path`/messages/upload/${channel}`,

  attachments: '/messages/attachment',
  // Here the upload id is a query parameter, whereas `sessionFile` puts it into the path.
  attachment: (uploadid: string) => `/messages/attachment${query({ uploadid })}`,

  ids: (idtype?: string) => `/ids${query({ idtype })}`,
  id: (docid: string) => path`/ids/${docid}`,
  prescriptions: '/prescriptions',
  prescription: (docid: string) => path`/prescriptions/${docid}`,

  orderAttachments: (orderid: string) => path`/messages/ordermessages/${orderid}/attachment`,
  orderAttachment: (orderid: string, uploadid: string) => path`/messages/ordermessages/${orderid}/file/${uploadid}`,
  orderPublicFile: (uploadid: string) => path`/messages/ordermessages/public/file/${uploadid}`,
  orderFile: (orderid: string, uploadid: string) => path`/medicine/account/orders/${orderid}/files/${uploadid}`,

  labResults: (queryValues: QueryValues = {}) => `/messages/labresults${query(queryValues)}`,
  labResult: (uploadid: string) => path`/messages/labresults/${uploadid}`,

  educMaterials: '/pxmaterials',
  educMaterial: (materialId: string) => path`/pxmaterials/${materialId}`,
  educMaterialPage: (materialId: string) => path`/pxmaterials/${materialId}/view`,
  educPDF: (materialId: string) => path`/pxmaterials/${materialId}/pdf`,
  educFile: (materialId: string, fileKey: string) => path`/pxmaterials/${materialId}/files/${fileKey}`,
  // Unlike the other entries, this one starts with a base URL from the settings. It is a function,
  // so the settings are read at each call and not when the module loads.
  educAnalytics: () => `${settings.insightURL}${appConfig.debugMode ? 'dev' : 'prod'}/analytics`,

  profilePicture: '/patient/account/profileupload',
  letter: '/hmo/eloa',
};
