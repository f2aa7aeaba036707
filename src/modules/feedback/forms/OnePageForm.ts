import { BaseForm } from '@/modules/forms/BaseForm';
import type { FormModel } from '@/modules/forms/constants';
import type { FormItems } from '@/modules/forms/types';

import { followOther } from './items';

/** What the forms for ratings, feedback and cancellations share: one page, sent once. */
export abstract class OnePageForm<Name extends FormModel> extends BaseForm<{ name: Name }> {
  /** The ids of a list with the option "Other", and of the box that goes with it. */
  protected other?: readonly [options: string, box: string];

  protected get data() {
    return this.context.state.data as FormItems;
  }

  componentDidUpdate() {
    const data = this.other ? followOther(this.data, this.other) : this.data;
    if (data !== this.data) this.context.setState({ data });
  }
}
