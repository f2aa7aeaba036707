import { Touchable } from '@/components/buttons/Touchable';
import { CalendarIcon } from '@/components/icons/CalendarIcon';
import { textInputStyle } from '@/components/inputs/textFieldStyle';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';

import { nameOf, placeholderOf } from '../fields/words';
import type { FieldProps } from '../types';
import { dateModal } from './dateModal';
import { getFormattedDate } from './getFormattedDate';

/** A day, picked on a wheel that opens over the screen. */
export function FormField__Date(props: FieldProps) {
  const { item, setValue, targetData } = props;
  const { id, value, valid, disabled } = item;
  const modals = useModalController();
  const shown = getFormattedDate(item);
  const look = textInputStyle({ value: shown, valid });

  const write = (date: unknown) => setValue?.(targetData, id)?.(date);
  const open = () =>
    modals.show(dateModal, {
      params: { value: value as string | undefined, onSet: write },
      options: { onModalClose: () => write(value) },
    });

  return (
    <Touchable
      aria-label={[nameOf(props), shown].filter(Boolean).join(': ')}
      disabled={disabled}
      onPress={open}
      style={look.panelStyle}
    >
      <CalendarIcon style={{ marginEnd: 10 }} />
      <Text xClass={shown ? undefined : 'gray400'} style={{ fontSize: look.textStyle.fontSize }}>
        {shown || placeholderOf(props)}
      </Text>
    </Touchable>
  );
}
