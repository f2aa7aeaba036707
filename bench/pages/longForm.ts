import '../../index';

import { BaseForm } from '@/modules/forms/BaseForm';
import { FormTypes } from '@/modules/forms/formTypes';
import type { FormItem } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

const options = ['Morning', 'Noon', 'Evening'];
const records = options.map((label) => ({ id: label, label }));

/** One item of each kind that a long form has. The text reaches the form with every key, which costs most. */
const section = (number: number): FormItem[] => [
  { id: `name${number}`, type: 'text', label: `Name ${number}`, allowImmediateSync: true },
  { id: `email${number}`, type: 'email', label: 'Email', optional: true },
  { id: `mobile${number}`, type: 'phoneNumber', label: 'Mobile Number' },
  { id: `born${number}`, type: 'date', label: 'Birthdate' },
  { id: `time${number}`, type: 'selections', label: 'Time', options, values: options },
  { id: `call${number}`, type: 'radio', label: 'Call', options: records },
  { id: `city${number}`, type: 'listBoxV3', label: 'City', filterScreenProps: { dataType: 'CitiesAndProvinces' } },
];

class LongForm extends BaseForm {
  static cacheEnabled = true;

  getState() {
    const data = dataObjectCreator([1, 2, 3, 4, 5].flatMap(section));
    return { title: 'Long form', data, showSteps: false, steps: [{ order: Object.keys(data) }] };
  }
}

FormTypes.TEST = () => LongForm;
