import { path } from '@/core/requests/path';

export const ENDPOINTS = { surveydata: (surveyid: string) => path`/survey/${surveyid}` };
