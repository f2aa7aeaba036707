/*
 * Builds the back end's paths for membership registration, claims and the doctor queue, all under
 * one base path.
 */
import { path, query } from '@/core/requests/path';

const base = '/patient/hmoregister';

export const ENDPOINTS = {
  register: base,
  verify: `${base}/verify`,
  claim: `${base}/claim`,
  claimVerify: `${base}/claim/verify`,
  book: `${base}/book`,
  // The `path` tag covers only the part with the token; `base` is joined outside it.
  status: (requesttoken: string) => base + path`/status/${requesttoken}`,
  cancel: `${base}/cancel`,
  doctors: (partnercode: string) => `${base}/doctors${query({ partnercode })}`,
  schedule: (partnercode: string) => `${base}/schedule${query({ partnercode })}`,
  members: (partnercode: string) => `${base}/members${query({ partnercode })}`,
  unbind: `${base}/unbind`,
};
