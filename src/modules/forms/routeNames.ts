import type { OpenRoute } from '@/core/navigation/returnTo';

import type { FormModel } from './constants';

export const ScreenNames = { FormScreen: 'FormScreen', FormInstances: 'Modal__FormInstances' } as const;

type CommonFormParams = {
  screenOptions?: { disableEntryAnimation?: boolean };
  /** This param has no effect, because `ActivityIndicator` ignores it. */
  _activityLoaderCacheID?: string;
};

/** A form that is missing in `FormParams` accepts any params. */
export type FormScreenParams<Name extends FormModel = FormModel> = {
  [FormName in Name]: CommonFormParams & { formType: FormName } & (FormName extends keyof FormParams
      ? FormParams[FormName]
      : Record<string, unknown>);
}[Name];

/** Saved input of a form that the patient has started earlier and can continue. */
export type FormInstance = { id: string; title: string; subtitle?: string };

declare global {
  /** Each feature declares the params of its forms in its `routeNames.ts`. */
  interface FormParams {}

  interface RouteParams {
    [ScreenNames.FormScreen]: FormScreenParams;
    [ScreenNames.FormInstances]: { data?: FormInstance[]; prevRoute: OpenRoute<{ formInstanceID: string }> };
  }
}
