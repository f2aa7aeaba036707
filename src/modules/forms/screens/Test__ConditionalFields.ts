import { Language } from '@/texts/Language';

import { BaseForm } from '../BaseForm';
import type { HostState } from '../host/types';
import type { FormItem, FormItems } from '../types';
import { dataObjectCreator } from '../useFormItems';

const shouldFieldShow = (_: FormItem, formData: FormItems) => formData.checkbox?.value;

/** The smallest whole form, to start a new one from. With a line in `FormTypes` it would have a way in. @unused */
export class Test__ConditionalFields extends BaseForm {
  static cacheEnabled = true;

  getState(): Partial<HostState> {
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
