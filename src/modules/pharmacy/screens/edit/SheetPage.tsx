import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';

/** Takes the height of what the lowered sheet is to leave in view. */
export const BottomSheetSnapPointContext = createContext((_height: number) => {});

type Props = { header: ReactNode; footer: ReactNode; children: ReactNode };

/** The frame of a screen within the sheet. Its messages rise from the footer. */
export function SheetPage({ header, footer, children }: Props) {
  const keepInView = useContext(BottomSheetSnapPointContext);
  return (
    <View style={styles.page}>
      <View
        onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && keepInView(layout.height + 24)}
        style={styles.header}
      >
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
