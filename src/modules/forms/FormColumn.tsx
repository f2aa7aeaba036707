import { View } from 'react-native';

import { FormField } from './FormField';
import { PendingWritesContext } from './pendingWrites';
import type { HeldForm } from './useFormItems';

type Props = {
  form: HeldForm;
  /** Which items stand here; all without it. */
  order?: readonly string[];
  previewMode?: boolean;
  gap?: number;
};

/** Draws the items of a form that its screen holds, one under the other. */
export function FormColumn({ form, order = Object.keys(form.items), previewMode, gap = 20 }: Props) {
  return (
    <PendingWritesContext value={form.pendingWrites}>
      <View style={{ gap }}>
        {order.map((id) => {
          const item = form.items[id];
          if (!item) return null;
          return (
            <FormField key={id} item={item} formData={form.items} setValue={form.setValue} previewMode={previewMode} />
          );
        })}
      </View>
    </PendingWritesContext>
  );
}
