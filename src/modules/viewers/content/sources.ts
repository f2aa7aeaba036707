import { toObjectEnum } from '@/core/values';

/**
 * The sources of a file's URL, in the order in which the viewer tries them: the back end, the route params, and the
 * cached copy on the phone.
 */
export const SourceTypePriority = ['remote', 'params', 'local'] as const;
export type SourceType = (typeof SourceTypePriority)[number];

export type Source = {
  uri: string;
  /** HTML to show instead of the page at `uri`. */
  html?: string;
  isWebView?: boolean;
};
export type Sources = Partial<Record<SourceType, Source>>;

const ScreenStates = toObjectEnum([
  'LOADING',
  'LOADED',
  'ERROR_INVALID',
  'ERROR_FETCH',
  'ERROR_LOAD',
  'UNSUPPORTED',
  'PASSWORD_REQUIRED',
]);
export type ScreenState = keyof typeof ScreenStates;

/** In these states, the viewer of the file is mounted. */
export const ShouldLoadViewers: ScreenState[] = [ScreenStates.LOADING, ScreenStates.LOADED];

/**
 * Returns only the URLs of the sources. The HTML is a doctor's text for the patient, and must not get into crash
 * reports.
 */
export const removeHTML = (sources: Sources) =>
  Object.fromEntries(Object.entries(sources).map(([sourceType, { uri }]) => [sourceType, { uri }]));
