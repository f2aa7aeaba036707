/*
 * Shows the logos of the laboratories in `providers`, side by side or stacked; `processedByList`
 * settles which ones appear and in what order.
 */
import { StyleSheet, View } from 'react-native';

import { LogoWithName } from '../blocks/logos';
import { type Providers, processedByList } from './providers';

type Props = { providers: Providers; orientation?: 'horizontal' | 'vertical' };

/** The logos of the laboratories that process the tests. */
export function PartnerProcessors({ providers, orientation = 'horizontal' }: Props) {
  const laboratories = processedByList(providers);
  const isHorizontal = orientation === 'horizontal';
  const areNamesBelowLogos = isHorizontal && laboratories.length > 1;
  return (
    <View style={styles[orientation]}>
      {laboratories.map(({ id, ...logoProps }) => (
        <View key={id} style={isHorizontal && styles.equalWidth}>
          <LogoWithName {...logoProps} height={40} isNameBelowLogo={areNamesBelowLogos} />
        </View>
      ))}
    </View>
  );
}

/**
 * `orientation` selects a style by its key, so `horizontal` and `vertical` must keep these names.
 * At the full width of 360, two laboratories get (360 - 10) / 2 = 175 each.
 */
const styles = StyleSheet.create({
  horizontal: { width: '100%', maxWidth: 360, flexDirection: 'row', gap: 10 },
  vertical: { alignItems: 'flex-start', gap: 10 },
  equalWidth: { flex: 1 },
});
