import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';

import type { GuidePage } from './types';

export function Slide({ page, hasOwnHeading }: { page: GuidePage; hasOwnHeading?: boolean }) {
  const [picture, badge] = page.icon;
  return (
    <View style={styles.slide}>
      {hasOwnHeading && (
        <Text role="heading" xClass={['Title2', 'textCenter']}>
          {page.individualTitle}
        </Text>
      )}
      <View style={styles.picture}>
        <ColorIllustration picture={picture} badge={badge} size={180} />
      </View>
      <Text xClass={['Title1', 'textCenter', 'mb10']}>{page.title}</Text>
      {!!page.subtitle && <Text xClass={['Paragraph1', 'textCenter']}>{page.subtitle}</Text>}
      {page.children}
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { alignItems: 'center', paddingHorizontal: 20 },
  picture: { marginVertical: 20 },
});
