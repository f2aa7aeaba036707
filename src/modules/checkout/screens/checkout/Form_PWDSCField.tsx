import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { CompactProblemNote, ProblemNote } from '@/components/widgets/notes/ProblemNote';

import { FieldCard, FormField, Placeholder } from './FormField';
import { useDiscountField } from './useDiscountField';

type DiscountField = ReturnType<typeof useDiscountField>;

export function Form_PWDSCField() {
  const field = useDiscountField();
  return (
    <FormField fieldName="discountIDs" title="For Senior / PWD Discounts">
      {field.hasFailed ? (
        <ProblemNote message="Your discount IDs could not be loaded." onRetry={field.retry} />
      ) : (
        <>
          {field.hasFailedToLoadPreviousCards && (
            <CompactProblemNote
              message="The IDs of your last order could not be loaded."
              onRetry={field.retryPreviousCards}
            />
          )}
          <IDCardsButton summary={field.summary} isLoading={field.isLoading} openIDCards={field.openIDCards} />
        </>
      )}
    </FormField>
  );
}

type CardProps = Pick<DiscountField, 'summary' | 'isLoading' | 'openIDCards'>;

function IDCardsButton({ summary, isLoading, openIDCards }: CardProps) {
  const hasIDCards = !!summary;
  const isLoadingFirstIDCards = isLoading && !hasIDCards;
  const isRefreshingIDCards = isLoading && hasIDCards;
  return (
    <FieldCard onPress={openIDCards} disabled={isLoading}>
      <View style={styles.row}>
        <Paperclip aria-hidden width={24} height={24} color={Theme.Colors.brand.black} />
        <View style={styles.texts}>
          {isLoadingFirstIDCards ? <Placeholder heights={[20]} /> : <Text xClass="Title3">IDs & Booklets</Text>}
          {hasIDCards && <Text xClass="Body3">{summary}</Text>}
        </View>
        {!isLoading && <Text xClass="Hyperlink3">{hasIDCards ? 'Edit' : 'Attach'}</Text>}
        {isRefreshingIDCards && <ActivityIndicator showLogo={false} size="small" />}
      </View>
    </FieldCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 4 },
});
