import { StyleSheet, View } from 'react-native';
import Pdf from 'react-native-pdf';

import { maxScale, type PdfViewProps } from './types';

/** The pages of a PDF, filling their parent. */
export const PdfView = ({ source, margins, onLoad, ...view }: PdfViewProps) => (
  <View style={[styles.fill, { paddingTop: margins?.top, paddingBottom: margins?.bottom }]}>
    <Pdf
      {...view}
      source={typeof source === 'string' ? { uri: source } : source}
      trustAllCerts={false}
      fitPolicy={0}
      maxScale={maxScale}
      onLoadComplete={onLoad}
      style={styles.fill}
    />
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: 'transparent' } });
