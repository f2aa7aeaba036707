import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import type { XClass } from '@/components/classStyles';
import type { RouteName, RouteParamsOf } from '@/core/navigation/Route';
import type { TokenObject } from '@/core/tokenObject';

import type { FormModel } from '../constants';
import type { FormLayout, Gaps } from '../grid/layout';
import type { FormScreenParams } from '../routeNames';
import type { AnyValue, FormItems } from '../types';

/** The type argument of `BaseForm`, for example `{ name: 'HelpCenter'; shared: SharedData }`. */
export type FormDeclaration = {
  /** The name of the form, which determines the type of the route params. */
  name?: FormModel;
  /** The props that `mapStateToProps` and `mapDispatchToProps` return. */
  props?: object;
  data?: FormItems;
  /** The type of `sharedData`. */
  shared?: object;
  /** Additional fields of `errorObject`. */
  error?: object;
};

/** The type of `Declaration[Key]`, or `Default` if the form doesn't declare this property. */
type DeclaredType<Declaration, Key extends keyof FormDeclaration, Default> =
  Declaration extends Record<Key, infer Type> ? Type : Default;

export type FormPage = {
  id?: string;
  /** Shown in the progress bar, and part of the page's name in analytics. */
  name?: string;
  /** Replaces `name` in the progress bar. */
  label?: string;
  /** Replaces the title in the header. */
  pageName?: ReactNode;
  /** Replaces `name` in analytics. */
  analyticsID?: string;
  order: FormLayout;
  gaps?: Gaps;
};

/** "pBtn" is the primary button, and "sBtn" the secondary one. */
export type ButtonSetup = {
  /** Makes the button look disabled. The patient can still press the button, which shows the errors of the page. */
  pBtn__disabled?: boolean;
  pBtn__title?: string;
  pBtn__analytics?: string;
  pBtn__class?: XClass<ButtonClass>;
  sBtn__disabled?: boolean;
  sBtn__title?: string;
  sBtn__analytics?: string;
  sBtn__class?: XClass<ButtonClass>;
  /** Hides the secondary button. By default, only the first page hides it. */
  btn__onlyPrimary?: boolean | null;
};

/** The state of a `FormScreen`. A form can set the initial state in its method `getState`. */
export type FormScreenState<Declaration = FormDeclaration> = ButtonSetup & {
  /** While this is false, the screen shows a spinner instead of the form. */
  ready: boolean;
  title: ReactNode;
  steps: readonly FormPage[];
  /** The index of the current page. */
  currentStep: number;
  /** The items of all pages. */
  data: DeclaredType<Declaration, 'data', FormItems>;
  sharedData: DeclaredType<Declaration, 'shared', AnyValue>;
  /** Whether all items of the current page are valid. */
  isFormValid?: boolean;
  showSteps: boolean;
  showBottomButtons: boolean;
  /** Covers the screen with a spinner. While the spinner is visible, the patient can't leave the screen. */
  showLoading: boolean;
  /** While this is true, the form can't be submitted again. */
  submitting: boolean;
  previewMode: boolean;
  /** An error message that replaces the form and its buttons. */
  errorObject?: ({ messageTitle?: string; message?: string } & DeclaredType<Declaration, 'error', unknown>) | null;
};

export type FormScreenProps<Declaration = FormDeclaration> = DeclaredType<Declaration, 'props', unknown> & {
  route: {
    key: string;
    name: string;
    params: FormScreenParams<Extract<DeclaredType<Declaration, 'name', FormModel>, FormModel>>;
  };
  navigation: NativeStackNavigationProp<{ [Name in RouteName]: RouteParamsOf<Name> }>;
  /**
   * A patient record (a patient's data at one doctor), if `mapStateToProps` returns one. The form has a separate draft
   * for each patient record.
   */
  tokenObject?: TokenObject;
};

/**
 * The modal that asks whether to leave the form. By default, the primary button is "No, continue", and the secondary
 * button is "Yes, exit". Both actions have to close the modal.
 */
export type ExitQuestion = {
  heading?: ReactNode;
  subheading?: ReactNode;
  primaryActionTitle?: string;
  secondaryActionTitle?: string;
  PrimaryAction?: () => void;
  SecondaryAction?: () => void;
};
