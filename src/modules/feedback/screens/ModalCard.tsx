/*
 * Gives the survey modals a shared card with scrollable content inside `ModalWrapper`.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';

import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';

type Props = {
  /** The name of the modal for screen readers. */
  label?: string;
  /**
   * Applied after the card's own content style, so it can override the horizontal padding of 20.
   */
  contentStyle: ViewStyle;
  children: ReactNode;
};

export const ModalCard = ({ label, contentStyle, children }: Props) => (
  <ModalWrapper label={label}>
    <View style={styles.card}>
      <ScrollView bounces={false} contentContainerStyle={[styles.content, contentStyle]}>
        {children}
      </ScrollView>
    </View>
  </ModalWrapper>
);

/**
 * `flexShrink` lets the card become smaller than its content when space is short, and the content
 * then scrolls.
 */
const styles = StyleSheet.create({
  card: { ...modalContainerBaseV3, flexShrink: 1 },
  content: { paddingHorizontal: 20 },
});
