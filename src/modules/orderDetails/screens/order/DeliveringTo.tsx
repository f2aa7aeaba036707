import { Text } from '@/components/text/StyledText';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { AddressCardInitialBody } from '@/modules/orders/components/AddressCard';
import type { OrderRecord } from '@/modules/orders/schemas';

import { formatOrderCity } from '../../components/DeliveryDetails';
import { Box } from './summary/Box';

export function DeliveringTo({ locationid = '', firstname, lastname, mobilenumber, address }: OrderRecord) {
  // The patient may have changed the saved address since the order, so only use its title, such as "Home".
  const addressTitle = useAppSelector((state) => state.AddressBook.entryObjects[locationid]?.name);
  const recipient = [namesCombinerArgs(firstname, lastname), mobilenumber].filter(Boolean).join(' • ');
  const streetAndCity = [address?.street, formatOrderCity(address?.city)].filter(Boolean).join(', ');
  // The checkout and the order form save the patient's notes and landmarks as `buildingname`.
  const notes = address?.buildingname;
  return (
    <Box>
      <AddressCardInitialBody>
        <Text xClass="Title1">{addressTitle || 'Delivery Address'}</Text>
        <Text xClass="Body1">{recipient}</Text>
        {!!streetAndCity && <Text xClass="Paragraph1">{streetAndCity}</Text>}
        {!!notes && <Text xClass={['Body3', 'gray400']}>Notes/Landmarks: {notes}</Text>}
      </AddressCardInitialBody>
    </Box>
  );
}
