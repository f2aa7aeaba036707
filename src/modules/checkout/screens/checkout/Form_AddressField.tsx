import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { AddressCardInitialBody, phoneNumberFormatter } from '@/modules/orders/components/AddressCard';

import { FieldCard, FormField, Placeholder } from './FormField';
import { useAddressField } from './useAddressField';

type Props = ReturnType<typeof useAddressField>;

export function Form_AddressField() {
  const field = useAddressField();
  return (
    <FormField fieldName="address" title="Delivery Address">
      {field.hasFailed ? (
        <ProblemNote message="Your addresses could not be loaded." onRetry={field.load} />
      ) : (
        <AddressCard {...field} />
      )}
    </FormField>
  );
}

function AddressCard({ address: entry, isLoading, invalid, choose }: Props) {
  if (!entry) return <NoAddress isLoading={isLoading} choose={choose} />;
  const { name, contactperson, mobilenumber = '', address, city } = entry;
  return (
    <FieldCard onPress={choose} disabled={isLoading} invalid={invalid}>
      <AddressCardInitialBody invalid={invalid}>
        <View style={styles.row}>
          <Text xClass={['Title1', 'flex', invalid && 'crimson']}>{name}</Text>
          {isLoading ? <ActivityIndicator showLogo={false} size="small" /> : <Text xClass="Hyperlink3">Edit</Text>}
        </View>
        <Text xClass="Body1">{[contactperson, phoneNumberFormatter(mobilenumber)].filter(Boolean).join(' • ')}</Text>
        <Text xClass="Paragraph1">{[address, city?.name, city?.region].filter(Boolean).join(', ')}</Text>
      </AddressCardInitialBody>
    </FieldCard>
  );
}

const NoAddress = ({ isLoading, choose }: Pick<Props, 'isLoading' | 'choose'>) => (
  <FieldCard hasButton onPress={choose} disabled={isLoading}>
    <AddressCardInitialBody>
      {isLoading ? (
        <Placeholder heights={[20, 18, 18, 18]} />
      ) : (
        <>
          <Text xClass="Title1">Set up your location</Text>
          <Text xClass="Paragraph2">
            Your location will be securely stored for future use, allowing you to place orders with greater ease.
          </Text>
        </>
      )}
    </AddressCardInitialBody>
    {!isLoading && <Button xClass="btn004Blue" title="Add your location" onPress={choose} />}
  </FieldCard>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 10 } });
