import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import type { XClass } from '@/components/classStyles';
import type { RouteName, RouteParamsOf } from '@/core/navigation/Route';
import type { TokenObject } from '@/core/tokenObject';

import type { FormModel } from '../constants';
import type { FormLayout, Gaps } from '../grid/order';
import type { FormScreenParams } from '../routeNames';
import type { FormDefined, FormItems } from '../types';

/** The types that differ from form to form: `BaseForm<{ name: 'HelpCenter'; shared: Shared }>`. Each may be left out. */
export type FormKind = {
  /** Gives the route its parameters. */
  name?: FormModel;
  /** What `mapStateToProps` and `mapDispatchToProps` give. */
  props?: object;
  data?: FormItems;
  shared?: object;
  /** The form's own fields in `errorObject`. */
  error?: object;
};

type Given<Kind, Key extends keyof FormKind, Else> = Kind extends Record<Key, infer Type> ? Type : Else;

export type FormPage = {
  id?: string;
  /** In the progress strip, and in the names of events. */
  name?: string;
  /** In the progress strip, in place of the name. */
  label?: string;
  /** The header's title while the page is shown. */
  pageName?: ReactNode;
  analyticsID?: string;
  order: FormLayout;
  gaps?: Gaps;
};

export type ButtonSetup = {
  /** Only the look: a press still shows what is missing. */
  pBtn__disabled?: boolean;
  pBtn__title?: string;
  pBtn__analytics?: string;
  pBtn__class?: XClass<ButtonClass>;
  sBtn__disabled?: boolean;
  sBtn__title?: string;
  sBtn__analytics?: string;
  sBtn__class?: XClass<ButtonClass>;
  /** Not set: alone on the first page only. */
  btn__onlyPrimary?: boolean | null;
};

export type HostState<Kind = FormKind> = ButtonSetup & {
  /** The spinner turns until it is set. */
  ready: boolean;
  title: ReactNode;
  steps: readonly FormPage[];
  currentStep: number;
  data: Given<Kind, 'data', FormItems>;
  /** Every item gets it. */
  sharedData: Given<Kind, 'shared', FormDefined>;
  /** Of the page that is shown. */
  isFormValid?: boolean;
  showSteps: boolean;
  showBottomButtons: boolean;
  /** Covers the screen, which can't be left meanwhile. */
  showLoading: boolean;
  /** No further submit counts while it is set. */
  submitting: boolean;
  previewMode: boolean;
  /** Stands in place of the page and its buttons. */
  errorObject?: ({ messageTitle?: string; message?: string } & Given<Kind, 'error', unknown>) | null;
};

export type HostProps<Kind = FormKind> = Given<Kind, 'props', unknown> & {
  route: { key: string; name: string; params: FormScreenParams<Extract<Given<Kind, 'name', FormModel>, FormModel>> };
  navigation: NativeStackNavigationProp<{ [Name in RouteName]: RouteParamsOf<Name> }>;
  /** From `mapStateToProps`, where each patient is to have a draft of their own. */
  tokenObject?: TokenObject;
};

/** "No, continue" is the primary action, "Yes, exit" the secondary one. Each closes the question itself. */
export type ExitQuestion = {
  heading?: ReactNode;
  subheading?: ReactNode;
  primaryActionTitle?: string;
  secondaryActionTitle?: string;
  PrimaryAction?: () => void;
  SecondaryAction?: () => void;
};
