import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

/** A step. `showsEnd` brings a box that has appeared under a long checklist into view. */
export function StepPage({ showsEnd, children }: { showsEnd?: boolean; children: ReactNode }) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const { height } = useWindowDimensions();
  useEffect(() => {
    if (!showsEnd) return;
    // A phone scrolls no further than what it has laid out.
    const frame = requestAnimationFrame(() => page.current?.scrollTo({ y: height }));
    return () => cancelAnimationFrame(frame);
  }, [showsEnd, height]);
  return (
    <ScrollView ref={page} tabIndex={0} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
      {children}
    </ScrollView>
  );
}

export type HeadingProps = { title: string; hint?: string; asksForAll?: boolean };

export const Heading = ({ title, hint, asksForAll }: HeadingProps) => (
  <View style={styles.heading}>
    <Text role="heading" xClass="Title1">
      {title}
    </Text>
    {!!hint && <Text xClass="Body3">{hint}</Text>}
    {asksForAll && <Text xClass={['Body4', 'gray400']}>Please choose all that apply.</Text>}
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 16, padding: 20, paddingTop: 10 },
  heading: { gap: 8, marginTop: 10 },
});
