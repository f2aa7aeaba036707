import { store } from '@/core/store/store';
import { BaseForm } from '@/modules/forms/BaseForm';
import type { FormModel } from '@/modules/forms/constants';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { Feedback } from '../slice';
import type { FormDraft } from '../types';
import { createDraft, restoreDraftValue } from './drafts';
import { type OtherOption, updateOtherField } from './items';

/**
 * The base class of the forms for ratings, feedback and cancellations. These forms have a single page. If sending
 * fails, the form saves a draft in the store.
 */
export abstract class OnePageForm<Name extends FormModel> extends BaseForm<{ name: Name }> {
  /** Set if the form has a list with the option "Other". */
  protected otherOption?: OtherOption;
  protected abstract get draftKey(): string;

  protected get currentItems() {
    return this.context.state.data as FormItems;
  }

  protected get storedDraft(): FormDraft | undefined {
    return store.getState().Feedback.lastForm[this.draftKey];
  }

  componentDidUpdate() {
    const { currentItems, otherOption } = this;
    const updatedItems = otherOption ? updateOtherField(currentItems, otherOption) : currentItems;
    if (updatedItems !== currentItems) this.context.setState({ data: updatedItems });
  }

  /** Fills the items with the values of the draft, and returns an object whose keys are the item ids. */
  protected createItems(items: FormItem[], draft: FormDraft | undefined) {
    return dataObjectCreator(items.map((item) => restoreDraftValue(item, draft?.[item.id])));
  }

  protected saveDraft() {
    const formData = createDraft(this.currentItems);
    store.dispatch(Feedback.updateSurveyForm({ draftKey: this.draftKey, formData }));
  }
}
