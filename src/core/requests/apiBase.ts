import { appConfig } from '@/core/config';

export type Environment = keyof typeof appConfig.EndpointURLs;

let currentEnvironment: Environment = 'production';

/** Sends all further API requests to this environment. */
export function setEnvironment(environment: Environment): void {
  currentEnvironment = environment;
}

/** The base URL of the API, without a slash at the end. */
export const getApiBaseURL = () => `${appConfig.EndpointURLs[currentEnvironment]}api`;

/** Adds the API's base URL to a path. Returns a full URL unchanged. */
export function resolveURL(pathOrURL: string): string {
  const isFullURL = /^https?:/i.test(pathOrURL);
  if (isFullURL) return pathOrURL;
  const pathWithoutSlash = pathOrURL.replace(/^\/+/, '');
  return `${getApiBaseURL()}/${pathWithoutSlash}`;
}

/**
 * Whether the URL leads to the API. Parses the URL before comparing it, because "http://api.example@other.example/"
 * starts like the API but leads to another host.
 */
export const isApiURL = (url: string) => new URL(url).href.startsWith(`${new URL(getApiBaseURL()).href}/`);
