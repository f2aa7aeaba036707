/*
 * Renders one page of a guide, with its picture between two titles, followed by an optional
 * subtitle and any further content of the page.
 */
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';

import type { GuidePage } from './types';

export function Slide({ page, showTopTitle }: { page: GuidePage; showTopTitle?: boolean }) {
  // The two titles are independent: `individualTitle` appears only with `showTopTitle`, while
  // `title` is rendered below the picture in either case.
  const { icon, individualTitle: titleAbovePicture, title: titleBelowPicture, subtitle, children } = page;
  // The order matters: the first entry is the picture and the second its badge.
  const [picture, badge] = icon;
  return (
    <View style={styles.slide}>
      {showTopTitle && (
        <Text role="heading" xClass={['Title2', 'textCenter']}>
          {titleAbovePicture}
        </Text>
      )}
      <View style={styles.picture}>
        <ColorIllustration picture={picture} badge={badge} size={180} />
      </View>
      <Text xClass={['Title1', 'textCenter', 'mb10']}>{titleBelowPicture}</Text>
      {!!subtitle && <Text xClass={['Paragraph1', 'textCenter']}>{subtitle}</Text>}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { alignItems: 'center', paddingHorizontal: 20 },
  picture: { marginVertical: 20 },
});
