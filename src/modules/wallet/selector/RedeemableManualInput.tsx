import { type Ref, useState } from 'react';

import { Touchable } from '@/components/buttons/Touchable';
import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { SheetInput } from '@/platform/views/SheetInput';

type Props = {
  textFieldRef?: Ref<TextFieldRef>;
  editable?: boolean;
  /** Called with the code when the patient presses "ADD". */
  onVoucherInput: (code: string) => void;
  /** Whether the field is inside a bottom sheet, which needs a special text input. */
  isBottomSheetContext?: boolean;
  placeholder?: string;
};

/** The text field for the code of a coupon or gift card. */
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
      editable={editable}
      placeholder={placeholder}
      value={code}
      onChangeText={setCode}
      tail={code ? addButton : undefined}
      TextInputComponent={isBottomSheetContext ? SheetInput : undefined}
    />
  );
}
