import { appConfig } from '@/core/config';

export type Environment = keyof typeof appConfig.EndpointURLs;

let environment: Environment = 'production';

/** From now on every request to the API goes to this environment. */
export function setEnvironment(chosen: Environment): void {
  environment = chosen;
}

/** The address under which the API's paths lie, without a slash at the end. */
export const getApiBaseURL = () => `${appConfig.EndpointURLs[environment]}api`;

/** The whole address; one that is already whole stays as it is. */
export const resolveURL = (url: string) =>
  /^https?:/i.test(url) ? url : `${getApiBaseURL()}/${url.replace(/^\/+/, '')}`;

/** Parsed first, since "http://api.example@elsewhere.example/" only looks as if it were on the API. */
export const isApiURL = (address: string) => new URL(address).href.startsWith(`${new URL(getApiBaseURL()).href}/`);
