import { createContext, type ReactNode, useContext } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';

/** Contains a function that sets the height of the collapsed sheet. Each page passes the height of its header. */
export const BottomSheetSnapPointContext = createContext((_collapsedHeight: number) => {});

const spaceBelowHeader = 24;

type Props = { header: ReactNode; footer: ReactNode; children: ReactNode };

export function SheetPage({ header, footer, children }: Props) {
  const setCollapsedSheetHeight = useContext(BottomSheetSnapPointContext);
  const handleHeaderLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In a browser, a screen reports a height of 0 while another screen covers it.
    if (layout.height > 0) setCollapsedSheetHeight(layout.height + spaceBelowHeader);
  };
  return (
    <View style={styles.page}>
      <View onLayout={handleHeaderLayout} style={styles.header}>
        {header}
      </View>
      {children}
      <View>
        <SnackbarConsumer position="top" />
        {footer}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  header: { gap: 6, paddingHorizontal: 20, paddingBottom: 10 },
});
