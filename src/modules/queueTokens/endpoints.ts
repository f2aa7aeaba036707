/*
 * Contains the request paths for details, and builds a doctor's path from a tag.
 */
import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  details: '/details',
  doctorDetails: (tag: string) => path`/doctor/${tag}`,
};
