// Starts the real app, and adds a long form to it. `npm run bench` measures how fast this form is.
import '../../index';

import { BaseForm } from '@/modules/forms/BaseForm';
import { FormTypes } from '@/modules/forms/formTypes';
import type { FormItem } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

const timesOfDay = ['Morning', 'Noon', 'Evening'];
const radioOptions = timesOfDay.map((label) => ({ id: label, label }));

/** Creates one form item of each type. The text item updates the form after each letter, which is the slowest case. */
const createSection = (sectionNumber: number): FormItem[] => [
  { id: `name${sectionNumber}`, type: 'text', label: `Name ${sectionNumber}`, allowImmediateSync: true },
  { id: `email${sectionNumber}`, type: 'email', label: 'Email', optional: true },
  { id: `mobile${sectionNumber}`, type: 'phoneNumber', label: 'Mobile Number' },
  { id: `born${sectionNumber}`, type: 'date', label: 'Birthdate' },
  { id: `time${sectionNumber}`, type: 'selections', label: 'Time', options: timesOfDay, values: timesOfDay },
  { id: `call${sectionNumber}`, type: 'radio', label: 'Call', options: radioOptions },
  {
    id: `city${sectionNumber}`,
    type: 'listBoxV3',
    label: 'City',
    filterScreenProps: { dataType: 'CitiesAndProvinces' },
  },
];

class LongForm extends BaseForm {
  static cacheEnabled = true;

  getState() {
    const data = dataObjectCreator([1, 2, 3, 4, 5].flatMap(createSection));
    return { title: 'Long form', data, showSteps: false, steps: [{ order: Object.keys(data) }] };
  }
}

FormTypes.TEST = () => LongForm;
