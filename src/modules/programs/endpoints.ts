/*
 * Holds the request paths for programmes and their questionnaires, as functions where the path
 * contains an id or a programme's name.
 */
import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  getQuestionnaire: (id: string) => path`/vxcampaignquestion/${id}`,
  postQuestionnaire: '/vxcampaignquestion/answer',
  preregistrations: '/programs/prereg',
  preregistration: (program: string) => path`/programs/prereg/${program}`,
  program__quorvela: (profileid: string) => path`/programs/quorvela/${profileid}`,
  program__report_quorvela: '/programs/quorvela/reportissue',
};
