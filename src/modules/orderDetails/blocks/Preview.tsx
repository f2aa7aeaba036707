import type { ComponentProps } from 'react';

import { FormComponent } from '@/modules/forms/FormComponent';
import type { PreviewItem } from '@/modules/forms/items/preview';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

type Props = Pick<ComponentProps<typeof FormComponent>, 'formName' | 'order' | 'sharedData'> & {
  items: Omit<PreviewItem, 'type'>[];
};

/** Shows values with their labels, in the style of a form. `order` contains the ids of the items in each row. */
export function Preview({ items, ...formProps }: Props) {
  const formData = dataObjectCreator(items.map((item) => ({ ...item, type: 'preview' })));
  return <FormComponent previewMode rowGap={10} colGap={20} data={formData} {...formProps} />;
}
