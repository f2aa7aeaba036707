/*
 * Defines a one-page form in which a checkbox controls whether two text fields are visible. Both
 * fields share one function that reads the checkbox from the current form data.
 */
import { Language } from '@/texts/Language';

import { BaseForm } from '../BaseForm';
import type { FormScreenState } from '../controller/types';
import type { FormItem, FormItems } from '../types';
import { dataObjectCreator } from '../useFormItems';

/**
 * Before the checkbox has a value, this returns `undefined`, which hides the fields just like an
 * unticked box.
 */
const shouldFieldShow = (_item: FormItem, formData: FormItems) => formData.checkbox?.value;

/** An example of a simple form, as a template for new forms. @unused */
export class Test__ConditionalFields extends BaseForm {
  static cacheEnabled = true;

  getState(): Partial<FormScreenState> {
    return {
      title: 'Test__ConditionalFields',
      data: dataObjectCreator([
        { id: 'checkbox', type: 'checkbox', checkboxLabel: 'Show other fields' },
        { id: 'field1', type: 'input', label: 'This is field #1', visible: shouldFieldShow },
        { id: 'field2', type: 'input', label: 'This is field #2', visible: shouldFieldShow },
      ]),
      steps: [{ name: Language.get('txt056'), order: ['checkbox', 'field1', 'field2'] }],
    };
  }
}
