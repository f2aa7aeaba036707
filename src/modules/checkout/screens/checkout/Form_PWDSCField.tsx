import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemLine, ProblemNote } from '@/components/widgets/notes/ProblemNote';

import { FieldCard, FormField, Placeholder } from './FormField';
import { useDiscountField } from './useDiscountField';

export function Form_PWDSCField() {
  const field = useDiscountField();
  return (
    <FormField fieldName="discountIDs" title="For Senior / PWD Discounts">
      {field.hasFailed ? (
        <ProblemNote message="Your discount IDs could not be loaded." onRetry={field.load} />
      ) : (
        <>
          {field.isLastMissing && (
            <ProblemLine message="The IDs of your last order could not be loaded." onRetry={field.loadLast} />
          )}
          <PWD_Booklet {...field} />
        </>
      )}
    </FormField>
  );
}

const PWD_Booklet = ({ summary, isLoading, choose }: ReturnType<typeof useDiscountField>) => (
  <FieldCard onPress={choose} disabled={isLoading}>
    <View style={styles.row}>
      <Paperclip aria-hidden width={24} height={24} color={Theme.Colors.brand.black} />
      <View style={styles.words}>
        {isLoading && !summary ? <Placeholder heights={[20]} /> : <Text xClass="Title3">IDs & Booklets</Text>}
        {!!summary && <Text xClass="Body3">{summary}</Text>}
      </View>
      {!isLoading && <Text xClass="Hyperlink3">{summary ? 'Edit' : 'Attach'}</Text>}
      {isLoading && !!summary && <ActivityIndicator showLogo={false} size="small" />}
    </View>
  </FieldCard>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 4 },
});
