import { toObjectEnum } from '@/core/values';

/** The order in which a file's addresses are tried. */
export const SourceTypePriority = ['remote', 'params', 'local'] as const;
export type SourceType = (typeof SourceTypePriority)[number];

/** With `html`, that page is shown in place of what the address gives. */
export type Source = { uri: string; html?: string; isWebView?: boolean };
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

/** The states in which the file's viewer is on the screen. */
export const ShouldLoadViewers: ScreenState[] = [ScreenStates.LOADING, ScreenStates.LOADED];
