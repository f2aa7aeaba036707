import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

type Props = { heading?: string; subheading?: string; opacity50?: boolean; children?: ReactNode };

export const ConsultationTextDetails = ({ heading, subheading, opacity50, children }: Props) => (
  <View style={[styles.column, opacity50 && styles.halfOpacity]}>
    {heading ? <Text xClass="Title1">{heading}</Text> : null}
    {subheading ? (
      <Text numberOfLines={1} xClass={['Body1', 'gray400']}>
        {subheading}
      </Text>
    ) : null}
    {children}
  </View>
);

const styles = StyleSheet.create({ column: { flex: 1, gap: 5 }, halfOpacity: { opacity: 0.5 } });
