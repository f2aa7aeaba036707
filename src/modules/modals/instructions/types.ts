import type { ComponentType, ReactNode } from 'react';
import type { SvgProps } from 'react-native-svg';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import type { GuideKey } from './constants';

type PrescriptionParams = {
  prescriptionDetails?: { uploadid?: string; token?: string; coupons?: ProgrammeCoupon[] };
};
type LabRequestParams = { token?: string; uploadid?: string };

/** Some of the guides in `ModalKeys` have additional route params. */
type ParamsByKey = {
  'Coupons/RedemptionInstruction': PrescriptionParams & { isSaxenda?: boolean };
  'Order/Pharmacy': PrescriptionParams;
  'HP/TwoStep': LabRequestParams;
  'HP/ThreeStep': LabRequestParams;
  HPExpress: LabRequestParams;
  HomeServiceInstructions: { specialEntryPoints?: readonly string[] };
};

export type GuidePage = {
  /** A large picture, and a small picture that covers one of its corners. */
  icon: [picture: ComponentType<SvgProps>, badge: ComponentType<SvgProps>];
  title: string;
  subtitle?: string;
  children?: ReactNode;
  /** The heading above the picture. Only for guides with `individualTitles`. */
  individualTitle?: string;
};

type GuideTitles = {
  title?: string;
  /** Shows the `individualTitle` of each page instead of the guide's `title`. */
  individualTitles?: boolean;
};

export type GuideState = GuideTitles & { data: GuidePage[] };

type CommonParams = GuideTitles & {
  showSkipButton?: boolean;
  /** After the last page, returns to the previous screen instead of opening the feature that the guide explains. */
  viewOnly?: boolean;
};

export type GuideParams = CommonParams & KeyedParams<GuideKey, ParamsByKey>;

/** The actions and settings of one of the guides in `ModalKeys`. */
export type GuideMembers = {
  showSkipButton?: boolean;
  /**
   * Opens the feature that the guide explains. While a returned promise is pending, the guide shows a spinner and
   * ignores presses.
   */
  onNavigateFinish: () => void | Promise<void>;
  /** Called instead of `onNavigateFinish` if `viewOnly` is true. */
  backHandler?: () => void;
  middleComponent?: () => ReactNode;
};

export type GuideSettingsFactory<Key extends GuideKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  GuideState,
  GuideMembers
>;
