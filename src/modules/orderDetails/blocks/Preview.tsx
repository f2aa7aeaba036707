import type { ComponentProps } from 'react';

import { FormComponent } from '@/modules/forms/FormComponent';
import type { PreviewItem } from '@/modules/forms/items/preview';
import { dataObjectCreator } from '@/modules/forms/useFormItems';

type Props = Pick<ComponentProps<typeof FormComponent>, 'formName' | 'order' | 'sharedData'> & {
  items: Omit<PreviewItem, 'type'>[];
};

/** Labelled values in the look of a form that can only be read. */
export function Preview({ items, ...form }: Props) {
  const data = dataObjectCreator(items.map((item) => ({ ...item, type: 'preview' })));
  return <FormComponent previewMode rowGap={10} colGap={20} data={data} {...form} />;
}
