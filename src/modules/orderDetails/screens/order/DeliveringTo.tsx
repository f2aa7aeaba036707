import { Text } from '@/components/text/StyledText';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { AddressCardInitialBody } from '@/modules/orders/components/AddressCard';
import type { OrderRecord } from '@/modules/orders/schemas';

import { cityOnOneLine } from '../../components/DeliveryDetails';
import { Box } from './summary/Box';

/** The address that the order was sent with. The saved place may have changed since, so it only lends its name. */
export function DeliveringTo({ locationid = '', firstname, lastname, mobilenumber, address }: OrderRecord) {
  const name = useAppSelector((state) => state.AddressBook.entryObjects[locationid]?.name);
  const place = [address?.street, cityOnOneLine(address?.city)].filter(Boolean).join(', ');
  return (
    <Box>
      <AddressCardInitialBody>
        <Text xClass="Title1">{name || 'Delivery Address'}</Text>
        <Text xClass="Body1">{[namesCombinerArgs(firstname, lastname), mobilenumber].filter(Boolean).join(' • ')}</Text>
        {!!place && <Text xClass="Paragraph1">{place}</Text>}
        {!!address?.buildingname && <Text xClass={['Body3', 'gray400']}>Notes/Landmarks: {address.buildingname}</Text>}
      </AddressCardInitialBody>
    </Box>
  );
}
