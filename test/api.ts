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

type SampleRecord = {
  token: string;
  accesstoken: string;
  usertag: string;
  invitecode?: string;
  linkcode?: string;
  patient: { firstname: string; lastname: string; birthdate: string; mobilenumber: string };
};

/** A signed-in account of the test's own, with patient records and appointments. Any detail of it can be given. */
export const newAccount = (details: object = {}) =>
  control.post<{
    mobilenumber: string;
    accountid: string;
    accesstoken: string;
    records: Record<'own' | 'daughters' | 'merged' | 'waiting' | 'linked', SampleRecord> &
      Record<'invited' | 'more', SampleRecord[]>;
  }>('/accounts', details);
