import { appConfig } from '@/core/config';

type Environment = keyof typeof appConfig.EndpointURLs;

let environment: Environment = 'production';

/** The address under which the API's paths lie, without a slash at the end. */
export const apiBase = () => `${appConfig.EndpointURLs[environment]}api`;

/** From now on every request to the API goes to this environment. */
export function chooseEnvironment(chosen: Environment): void {
  environment = chosen;
}
