import { StyleSheet, View } from 'react-native';

import { WideLogo } from '../blocks/logos';
import { type Providers, processedByList } from './providers';

type Props = { providers: Providers; orientation?: 'horizontal' | 'vertical' };

/** The logos of the laboratories that process the tests. */
export function PartnerProcessors({ providers, orientation = 'horizontal' }: Props) {
  const logos = processedByList(providers);
  const isRow = orientation === 'horizontal';
  return (
    <View style={styles[orientation]}>
      {logos.map(({ id, ...logo }) => (
        <View key={id} style={isRow && styles.share}>
          <WideLogo {...logo} height={40} isStacked={isRow && logos.length > 1} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  horizontal: { width: '100%', maxWidth: 360, flexDirection: 'row', gap: 10 },
  vertical: { alignItems: 'flex-start', gap: 10 },
  share: { flex: 1 },
});
