import { StyleSheet, View } from 'react-native';
import Pdf from 'react-native-pdf';

import { maxScale, type PdfViewProps } from './types';

/** In seconds, for how long a copy serves. */
const expiration = 30 * 24 * 60 * 60;

/** The pages of a PDF, filling their parent. */
export const PdfView = ({ source, mayBeOld, margins, onLoad, ...view }: PdfViewProps) => (
  <View style={[styles.fill, { paddingTop: margins?.top, paddingBottom: margins?.bottom }]}>
    <Pdf
      {...view}
      source={typeof source === 'string' ? { uri: source, cache: mayBeOld, expiration } : source}
      trustAllCerts={false}
      fitPolicy={0}
      maxScale={maxScale}
      onLoadComplete={onLoad}
      style={styles.fill}
    />
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: 'transparent' } });
