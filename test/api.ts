import axios, { type AxiosError } from 'axios';

import { sandbox } from './sandbox';

/** Sends a request to the sandbox's API. Returns the response's body, or only the status if the request failed. */
export async function callAPI(method: string, path: string, body?: object, credential?: string) {
  const headers = credential ? { Authorization: credential } : {};
  // In tests, the app's setting `productionURL` contains the URL of the sandbox.
  const sandboxURL = globalThis.tessalineSettings?.productionURL;
  const url = `${sandboxURL}api${path}`;
  return axios({ method, url, data: body, headers }).then(
    (response) => response.data,
    (error: AxiosError) => ({ status: error.response?.status }),
  );
}

/** Returns a captcha token without solving a captcha. The token is valid for one request. */
export const fetchCaptchaToken = async () => (await sandbox.post<{ pass: string }>('/captcha')).pass;

/** Returns the last one-time code that was sent to a mobile number or an email address. */
export const fetchLastCode = async (contact: string) => (await sandbox.get<{ code: string }>(`/codes/${contact}`)).code;
