import { query } from '@/core/requests/path';

export const ENDPOINTS = {
  /** What the doctors sent, not what the patient did. */
  receivedFiles: `/messages/session/files${query({ sender: 'doctor' })}`,
  labResults: '/messages/labresults',
  educMaterials: '/pxmaterials',
};
