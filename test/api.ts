import axios, { type AxiosError } from 'axios';

import { control } from './control';

/** Calls the sandbox's API as the app does, and gives the reply's body; of a refused call only the status. */
export async function callAPI(method: string, path: string, body?: object, credential?: string) {
  const headers = credential ? { Authorization: credential } : {};
  const url = `${globalThis.tessalineSettings?.productionURL}api${path}`;
  return axios({ method, url, data: body, headers }).then(
    (reply) => reply.data,
    (failure: AxiosError) => ({ status: failure.response?.status }),
  );
}

/** A pass that goes along with one guarded call, as if the captcha had been solved. */
export const captchaPass = async () => (await control.post<{ pass: string }>('/captcha')).pass;

/** The last code that went to a mobile number or an e-mail address. */
export const lastCode = async (to: string) => (await control.get<{ code: string }>(`/codes/${to}`)).code;
