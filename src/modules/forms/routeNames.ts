import type { OpenRoute } from '@/core/navigation/returnTo';

import type { FormModel } from './constants';

export const ScreenNames = { FormScreen: 'FormScreen', FormInstances: 'Modal__FormInstances' } as const;

type HostParams = {
  screenOptions?: { disableEntryAnimation?: boolean };
  /** Lets the spinner of the screen before turn on. */
  _activityLoaderCacheID?: string;
};

/** A form that hasn't declared its parameters takes any. */
export type FormScreenParams<Name extends FormModel = FormModel> = {
  [Each in Name]: HostParams & { formType: Each } & (Each extends keyof FormParams
      ? FormParams[Each]
      : Record<string, unknown>);
}[Name];

export type FormInstance = { id: string; title: string; subtitle?: string };

declare global {
  /** The parameters of every form, by its name. Each feature adds its own in its `routeNames.ts`. */
  interface FormParams {}

  interface RouteParams {
    [ScreenNames.FormScreen]: FormScreenParams;
    [ScreenNames.FormInstances]: { data?: FormInstance[]; prevRoute: OpenRoute<{ formInstanceID: string }> };
  }
}
