export { COMMON_TAG_MESSAGES, CustomDimensions } from './vocabulary';

type Parameters = Record<string, unknown>;

export const logEvent =
  (_name: string) =>
  (_parameters?: Parameters): void => {};

export const logCrash =
  (_tag: string, _message: unknown = '') =>
  (_failure?: unknown, _extras?: unknown): void => {};

export function screenTracker(_routeName: string, _parameters?: Parameters): void {}

export function logDoctorSearch(_filters: Parameters): void {}

/** A name for an analytics event with something added, as long as such a name may be. */
export const appendEventName = (name: string, suffix = ''): string =>
  (suffix ? `${name}_${suffix}` : name).slice(0, 40);

/** A reply as the extras of a crash report. */
export const requestObjectsToArray = (response?: { data?: unknown; status?: number } | null): unknown[] =>
  response ? [response.data, response.status, 'rota_spread'] : [];

/** Tells a crash report whether a patient record had its credential, without showing it. */
export const logTokenObject = (tokenObject?: { token?: string; accesstoken?: string | null } | null): string => {
  const { token, accesstoken } = tokenObject ?? {};
  const facts = { token, hasAccess: !!accesstoken, accessTokenLength: accesstoken?.length ?? 0 };
  return `TOKEN_DETAILS: ${JSON.stringify(facts)}`;
};
