import type { ComponentProps } from 'react';

import { FormComponent } from '@/modules/forms/FormComponent';
import type { PreviewItem } from '@/modules/forms/items/preview';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

type FormProps = ComponentProps<typeof FormComponent>;

type Props = Pick<FormProps, 'formName' | 'sharedData'> & {
  items: Omit<PreviewItem, 'type'>[];
  itemIDsByRow: FormProps['order'];
};

/** Shows values with their labels, in the style of a form. */
export function Preview({ items, itemIDsByRow, ...formProps }: Props) {
  const formData = dataObjectCreator(items.map((item) => ({ ...item, type: 'preview' })));
  return <FormComponent previewMode rowGap={10} colGap={20} data={formData} order={itemIDsByRow} {...formProps} />;
}
