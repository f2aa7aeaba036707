/*
 * Shows a question and its answer in a panel.
 */
import { StyleSheet } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import type { Question } from '@/modules/directory/types';

/**
 * The props are those of a `Question`, so an entry of a doctor's `faqs` can be spread into the
 * component. Only the answer can be selected.
 */
export function FAQItem({ question, answer }: Question) {
  return (
    <ShadowPanel style={styles.card}>
      <Text xClass={['Body2', 'rgbBlack']}>{question}</Text>
      <Text selectable xClass={['Paragraph2', 'rgbBlack']}>
        {answer}
      </Text>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({ card: { gap: 5, padding: 15, borderRadius: 10 } });
