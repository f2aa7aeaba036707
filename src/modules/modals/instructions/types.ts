import type { ComponentType, ReactNode } from 'react';
import type { SvgProps } from 'react-native-svg';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import type { GuideKey } from './constants';

type Prescription = { prescriptionDetails?: { uploadid?: string; token?: string; coupons?: ProgrammeCoupon[] } };
type LabRequest = { token?: string; uploadid?: string };

type OwnParams = {
  'Coupons/RedemptionInstruction': Prescription & { isSaxenda?: boolean };
  'Order/Pharmacy': Prescription;
  'HP/TwoStep': LabRequest;
  'HP/ThreeStep': LabRequest;
  HPExpress: LabRequest;
  HomeServiceInstructions: { specialEntryPoints?: readonly string[] };
};

export type GuidePage = {
  /** A colour picture, and a small one beside it. */
  icon: [picture: ComponentType<SvgProps>, badge: ComponentType<SvgProps>];
  title: string;
  subtitle?: string;
  /** Drawn under the subtitle. */
  children?: ReactNode;
  /** Stands above the picture in a guide with `individualTitles`. */
  individualTitle?: string;
};

type Headings = { title?: string; individualTitles?: boolean };

export type GuideState = Headings & { data: GuidePage[] };

type CommonParams = Headings & {
  showSkipButton?: boolean;
  /** The last page only leaves the guide. */
  viewOnly?: boolean;
};

/** The parameters of "Modal__GenericInstructionModal". */
export type GuideParams = CommonParams & KeyedParams<GuideKey, OwnParams>;

export type GuideMembers = {
  showSkipButton?: boolean;
  /** Leads on to the feature. Until its promise settles the guide takes no second press. */
  onNavigateFinish: () => void | Promise<void>;
  /** Leaves a guide that is only viewed; one screen back without it. */
  backHandler?: () => void;
  /** Drawn between the pages and the dots. */
  middleComponent?: () => ReactNode;
};

export type GuideModifier<Key extends GuideKey> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  GuideState,
  GuideMembers
>;
