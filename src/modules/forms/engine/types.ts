import type { Ref, RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { TokenObject } from '@/core/tokenObject';

import type { Drafts } from '../drafts/drafts';
import type { FormLayout, Gaps } from '../grid/layout';
import type { AnyValue, FormItems, InvalidItemsReporting, PositionRef, ScrollRef, SetValue } from '../types';

export type FormComponentProps = Gaps & {
  ref?: Ref<FormHandle>;
  /** Part of the draft's id, and of the name of the route param in which other screens return a value. */
  formName: string;
  /** After `onDataChange`, the parent has to merge the changed items into this object. */
  data: FormItems;
  /** The layout of the items. Items that are missing here are neither shown nor validated. */
  order?: FormLayout;
  /**
   * Identifies `data` if the parent has several sets of items, such as one for each patient. The form passes this id to
   * the callbacks, so that the parent knows which set has changed. The default is "data".
   */
  targetData?: string;
  /** Data that the form passes to its items and validators. */
  sharedData?: AnyValue;
  /** Shows all values as read-only text. */
  previewMode?: boolean;
  extStyle?: StyleProp<ViewStyle>;
  onDataChange?: (targetData: string, changedItems: FormItems) => void;
  /** Called after each change with `{ [targetData]: isValid }`. `isValid` is true if all items are valid. */
  onFormValidityCheck?: (validity: Record<string, boolean>) => void;
  invalidItemsReporting?: InvalidItemsReporting;
  /** For a nested form: whether submitting the outer form also shows the errors of the nested form. */
  showsErrorsOnParentSubmit?: boolean;
  /** A patient record (a patient's data at one doctor). Each patient record has a separate draft. */
  tokenObject?: TokenObject;
  formVersions?: Readonly<Record<string, number>>;
  /** Saves the draft. Called one second after the last change, or when the form is submitted. */
  updateLastForm?: (drafts: Drafts) => void;
  /** By default, a nested form uses the `scrollRef` and the `positionRefCreator` of the outer form. */
  scrollRef?: ScrollRef;
  /** Returns the ref for the view of an item, to scroll to it. */
  positionRefCreator?: (id: string) => PositionRef;
};

export type FormValidationResult = {
  tokenObject?: TokenObject;
  selectedToken?: string;
  /** The submitted values of all items in the layout, by item id. */
  validatedData: Record<string, unknown>;
};

/** The functions that the parent of a form gets through `ref`. */
export type FormHandle = {
  setValue: SetValue;
  /** Validates all items and shows their errors. Returns null if any item is invalid. */
  validateTargetData: () => FormValidationResult | null;
  /** Calls `onFormValidityCheck` again, for example after a change of `sharedData`. */
  formValidityChecker: () => void;
  /** Writes the text that was typed into fields but hasn't been written to the items yet. */
  writePending: () => void;
  getFormData: () => FormItems;
  /** Returns the refs that were passed to the components of the items, by item id. */
  refRetriever: () => Record<string, RefObject<AnyValue> | undefined>;
  /** Returns the name of the route param in which the form expects the results of other screens. */
  sourceRequest: () => string;
  /** Removes the result of another screen from the route params. */
  screenParamsCleaner: () => void;
};
