import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { TextWField } from '@/components/widgets/TextWField';
import { namesCombinerArgs } from '@/core/text';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language } from '@/texts/Language';

/** An order keeps its city and region each after a line break. */
export const cityOnOneLine = (city = ''): string => city.replace(/^\n/, '').replaceAll('\n', ', ');

/** To whom and where an order goes. */
export function DeliveryDetails({ firstname, middlename, lastname, mobilenumber, address }: OrderRecord) {
  const rows = [
    ['txt101', namesCombinerArgs(firstname, middlename, lastname) || 'Unknown'],
    ['txt102', mobilenumber],
    ['txt103', address?.street],
    ['txt218', cityOnOneLine(address?.city)],
    ['txt104', address?.buildingname],
  ] as const;
  return (
    <View style={{ gap: 20 }}>
      <Headings heading={Language.get('txt095')} />
      {rows.map(([label, value]) => !!value && <TextWField key={label} subtitle={Language.get(label)} title={value} />)}
    </View>
  );
}
