import { StyleSheet, View } from 'react-native';
import Pdf from 'react-native-pdf';

import { maxScale, type PdfViewProps } from './types';

const secondsPerDay = 24 * 60 * 60;
const cacheLifetime = 30 * secondsPerDay;

/** The `fitPolicy` that makes the pages as wide as the view. */
const fitWidth = 0;

/** Shows the pages of a PDF and fills its parent. */
export function PdfView({ source, canUseCache, margins, onLoad, ...props }: PdfViewProps) {
  const isURL = typeof source === 'string';
  return (
    <View style={[styles.fillParent, { paddingTop: margins?.top, paddingBottom: margins?.bottom }]}>
      <Pdf
        {...props}
        source={isURL ? { uri: source, cache: canUseCache, expiration: cacheLifetime } : source}
        trustAllCerts={false}
        fitPolicy={fitWidth}
        maxScale={maxScale}
        onLoadComplete={onLoad}
        style={styles.fillParent}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fillParent: { flex: 1, backgroundColor: 'transparent' } });
