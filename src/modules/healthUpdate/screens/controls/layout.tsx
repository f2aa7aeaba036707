import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

type StepPageProps = {
  /**
   * For a page with a single checklist. When this changes to true, the page scrolls to the text field that has appeared
   * below the checklist.
   */
  shouldScrollToTextField?: boolean;
  children: ReactNode;
};

export function StepPage({ shouldScrollToTextField, children }: StepPageProps) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const { height: windowHeight } = useWindowDimensions();
  useEffect(() => {
    if (!shouldScrollToTextField) return;
    // A page with a single checklist is short enough to reach its end by scrolling down by the height of the window.
    const scrollToTextField = () => scrollViewRef.current?.scrollTo({ y: windowHeight });
    // Phones can only scroll to the text field after its layout, so wait for the next frame.
    const frameRequest = requestAnimationFrame(scrollToTextField);
    return () => cancelAnimationFrame(frameRequest);
  }, [shouldScrollToTextField, windowHeight]);
  return (
    <ScrollView
      ref={scrollViewRef}
      tabIndex={0}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.page}
    >
      {children}
    </ScrollView>
  );
}

export type HeadingProps = {
  title: string;
  explanation?: string;
  instruction?: string;
};

export const chooseAllInstruction = 'Please choose all that apply.';

export const Heading = ({ title, explanation, instruction }: HeadingProps) => (
  <View style={styles.heading}>
    <Text role="heading" xClass="Title1">
      {title}
    </Text>
    {!!explanation && <Text xClass="Body3">{explanation}</Text>}
    {!!instruction && <Text xClass={['Body4', 'gray400']}>{instruction}</Text>}
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 16, padding: 20, paddingTop: 10 },
  heading: { gap: 8, marginTop: 10 },
});
