import type { Ref, RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { TokenObject } from '@/core/tokenObject';

import type { Drafts } from '../drafts/drafts';
import type { FormLayout, Gaps } from '../grid/order';
import type { FormDefined, FormItems, InvalidItemsReporting, PositionRef, ScrollRef, SetValue } from '../types';

export type FormComponentProps = Gaps & {
  ref?: Ref<FormHandle>;
  /** Names the form's draft, and the parameter in which it expects answers. */
  formName: string;
  /** Its host keeps the items: it merges every change and passes a new record. */
  data: FormItems;
  /** Which items are shown and checked, and where. */
  order?: FormLayout;
  /** Which of the host's records this is; "data" without one. It comes back with every report. */
  targetData?: string;
  sharedData?: FormDefined;
  previewMode?: boolean;
  extStyle?: StyleProp<ViewStyle>;
  onDataChange?: (targetData: string, changed: FormItems) => void;
  /** A moment after each change: `{ [targetData]: isValid }`. */
  onFormValidityCheck?: (validity: Record<string, boolean>) => void;
  invalidItemsReporting?: InvalidItemsReporting;
  /** A form within an item shows its errors when the form around it is checked. */
  marksWithOuterForm?: boolean;
  /** Whose form it is; each patient has a draft of their own. */
  tokenObject?: TokenObject;
  formVersions?: Readonly<Record<string, number>>;
  /** Saves the draft, a second after the last change. */
  updateLastForm?: (drafts: Drafts) => void;
  /** A form within an item has these two from the form around it. */
  scrollRef?: ScrollRef;
  positionRefCreator?: (id: string) => PositionRef;
};

export type FormValidationResult = {
  tokenObject?: TokenObject;
  selectedToken?: string;
  /** The cleaned values of the order's items. */
  validatedData: Record<string, unknown>;
};

/** What the host of a form can do with it. */
export type FormHandle = {
  setValue: SetValue;
  /** Checks all items of the order and marks what is wrong. Null when one is not valid. */
  validateTargetData: () => FormValidationResult | null;
  /** Has the validity reported again, for when it depends on something outside the items. */
  formValidityChecker: () => void;
  /** Takes in the texts that still stand in their fields. */
  writePending: () => void;
  getFormData: () => FormItems;
  /** What the components of the items have put into their `ref`, by id. */
  refRetriever: () => Record<string, RefObject<FormDefined> | undefined>;
  /** The parameter of the screen in which the form expects answers. */
  sourceRequest: () => string;
  screenParamsCleaner: () => void;
};
