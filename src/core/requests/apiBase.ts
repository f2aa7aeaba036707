import { appConfig } from '@/core/config';

export type Environment = keyof typeof appConfig.EndpointURLs;

let environment: Environment = 'production';

/** From now on every request to the API goes to this environment. */
export function chooseEnvironment(chosen: Environment): void {
  environment = chosen;
}

/** The address under which the API's paths lie, without a slash at the end. */
export const apiBase = () => `${appConfig.EndpointURLs[environment]}api`;

/** The whole address; one that is already whole stays as it is. */
export const resolveAddress = (url: string) =>
  /^https?:/i.test(url) ? url : `${apiBase()}/${url.replace(/^\/+/, '')}`;

/** Parsed first, since "http://api.example@elsewhere.example/" only looks as if it were on the API. */
export const isOnAPI = (address: string) => new URL(address).href.startsWith(`${new URL(apiBase()).href}/`);
