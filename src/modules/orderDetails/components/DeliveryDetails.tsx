import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { TextWField } from '@/components/widgets/TextWField';
import { namesCombinerArgs } from '@/core/text';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language } from '@/texts/Language';

/** Converts the city of an order: "\nMakati\nMetro Manila" becomes "Makati, Metro Manila". */
export const formatOrderCity = (city = ''): string => city.replace(/^\n/, '').replaceAll('\n', ', ');

export function DeliveryDetails({ firstname, middlename, lastname, mobilenumber, address }: OrderRecord) {
  const rows = [
    ['txt101', namesCombinerArgs(firstname, middlename, lastname) || 'Unknown'],
    ['txt102', mobilenumber],
    ['txt103', address?.street],
    ['txt218', formatOrderCity(address?.city)],
    ['txt104', address?.buildingname],
  ] as const;
  return (
    <View style={{ gap: 20 }}>
      <Headings heading={Language.get('txt095')} />
      {/* `TextWField` shows the subtitle as a label above the title. */}
      {rows.map(
        ([labelID, value]) => !!value && <TextWField key={labelID} subtitle={Language.get(labelID)} title={value} />,
      )}
    </View>
  );
}
