import { type Ref, useState } from 'react';

import { Touchable } from '@/components/buttons/Touchable';
import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { SheetInput } from '@/platform/views/SheetInput';

type Props = {
  textFieldRef?: Ref<TextFieldRef>;
  editable?: boolean;
  onVoucherInput: (code: string) => void;
  isBottomSheetContext?: boolean;
  placeholder?: string;
};

export function RedeemableManualInput(props: Props) {
  const { textFieldRef, editable = true, onVoucherInput, isBottomSheetContext, placeholder = 'Enter code' } = props;
  const [code, setCode] = useState('');
  const addButton = (
    <Touchable hitSlop={13} disabled={!editable} onPress={() => onVoucherInput(code)}>
      <Text xClass={['Body5', 'linkColor']}>ADD</Text>
    </Touchable>
  );
  return (
    <TextField
      ref={textFieldRef}
      aria-label={placeholder}
      autoCapitalize="none"
      autoCorrect={false}
      {...{ editable, placeholder }}
      value={code}
      onChangeText={setCode}
      tail={code ? addButton : undefined}
      TextInputComponent={isBottomSheetContext ? SheetInput : undefined}
    />
  );
}
