import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { AddressCardInitialBody, phoneNumberFormatter } from '@/modules/orders/components/AddressCard';

import { FieldCard, FormField, Placeholder } from './FormField';
import { useAddressField } from './useAddressField';

type AddressField = ReturnType<typeof useAddressField>;

export function Form_AddressField() {
  const { hasFailed, retry, ...cardProps } = useAddressField();
  return (
    <FormField fieldName="address" title="Delivery Address">
      {hasFailed ? (
        <ProblemNote message="Your addresses could not be loaded." onRetry={retry} />
      ) : (
        <AddressCard {...cardProps} />
      )}
    </FormField>
  );
}

type AddressCardProps = Omit<AddressField, 'hasFailed' | 'retry'>;

function AddressCard({ address: addressEntry, isLoading, isInvalid, selectAddress }: AddressCardProps) {
  if (!addressEntry) return <NoAddress isLoading={isLoading} selectAddress={selectAddress} />;
  const { name, contactperson, mobilenumber = '', address: street, city } = addressEntry;
  const contactParts = [contactperson, phoneNumberFormatter(mobilenumber)];
  const addressParts = [street, city?.name, city?.region];
  return (
    <FieldCard onPress={selectAddress} disabled={isLoading} invalid={isInvalid}>
      <AddressCardInitialBody invalid={isInvalid}>
        <View style={styles.row}>
          <Text xClass={['Title1', 'flex', isInvalid && 'crimson']}>{name}</Text>
          {isLoading ? <ActivityIndicator showLogo={false} size="small" /> : <Text xClass="Hyperlink3">Edit</Text>}
        </View>
        <Text xClass="Body1">{contactParts.filter(Boolean).join(' • ')}</Text>
        <Text xClass="Paragraph1">{addressParts.filter(Boolean).join(', ')}</Text>
      </AddressCardInitialBody>
    </FieldCard>
  );
}

const NoAddress = ({ isLoading, selectAddress }: Pick<AddressField, 'isLoading' | 'selectAddress'>) => (
  <FieldCard isSkippedByScreenReaders onPress={selectAddress} disabled={isLoading}>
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
    {!isLoading && <Button xClass="btn004Blue" title="Add your location" onPress={selectAddress} />}
  </FieldCard>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 10 } });
