import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';

import type { GuidePage } from './types';

export function Slide({ page, showHeading }: { page: GuidePage; showHeading?: boolean }) {
  const { icon, individualTitle: heading, title: caption, subtitle: description, children } = page;
  const [picture, badge] = icon;
  return (
    <View style={styles.slide}>
      {showHeading && (
        <Text role="heading" xClass={['Title2', 'textCenter']}>
          {heading}
        </Text>
      )}
      <View style={styles.picture}>
        <ColorIllustration picture={picture} badge={badge} size={180} />
      </View>
      <Text xClass={['Title1', 'textCenter', 'mb10']}>{caption}</Text>
      {!!description && <Text xClass={['Paragraph1', 'textCenter']}>{description}</Text>}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { alignItems: 'center', paddingHorizontal: 20 },
  picture: { marginVertical: 20 },
});
