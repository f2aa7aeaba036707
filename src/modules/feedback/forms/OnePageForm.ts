import { store } from '@/core/store/store';
import { BaseForm } from '@/modules/forms/BaseForm';
import type { FormModel } from '@/modules/forms/constants';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { Feedback } from '../slice';
import { draftOf, withEntered } from './draft';
import { followOther } from './items';

/** What the forms for ratings, feedback and cancellations share: one page, sent once. What failed is kept as a draft. */
export abstract class OnePageForm<Name extends FormModel> extends BaseForm<{ name: Name }> {
  /** The ids of a list with the option "Other", and of the box that goes with it. */
  protected other?: readonly [options: string, box: string];
  /** The draft's name. */
  protected abstract get scope(): string;

  protected get data() {
    return this.context.state.data as FormItems;
  }

  componentDidUpdate() {
    const data = this.other ? followOther(this.data, this.other) : this.data;
    if (data !== this.data) this.context.setState({ data });
  }

  protected filledIn(items: FormItem[], entered = store.getState().Feedback.lastForm[this.scope]) {
    return dataObjectCreator(items.map((item) => withEntered(item, entered?.[item.id])));
  }

  protected keepDraft() {
    store.dispatch(Feedback.updateSurveyForm({ scope: this.scope, formData: draftOf(this.data) }));
  }
}
