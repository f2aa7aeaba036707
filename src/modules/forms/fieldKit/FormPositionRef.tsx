import { useContext, useMemo } from 'react';
import { View } from 'react-native';

import { FormActionsContext } from './contexts';

/** Marks the place to which the form scrolls while this field is missing. */
export function FormPositionRef({ fieldName }: { fieldName: string }) {
  const { addPositionRef } = useContext(FormActionsContext);
  const anchor = useMemo(() => addPositionRef(fieldName), [addPositionRef, fieldName]);
  return <View ref={anchor} collapsable={false} />;
}
