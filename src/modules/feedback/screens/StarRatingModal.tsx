import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { useModifier } from '@/core/modifiers/useModifier';
import type { ScreenProps } from '@/core/navigation/Route';
import { contentDelay } from '@/modules/modals/LoadingPanel';
import { Language } from '@/texts/Language';

import type { StarRatingParams } from '../routeNames';
import { Modifiers } from '../stars/modifiers';
import { isAllRated, withStars } from '../stars/ratings';
import { StarRatingWithTitle } from '../stars/StarRating';
import type { StarMembers, StarState } from '../stars/types';
import { ModalCard } from './ModalCard';

/** The first step of a rating. The prompt of another survey starts it anew. */
export const StarRatingModal = ({ route: { params } }: ScreenProps<'Modal__StarRating'>) => (
  <Stars key={params?.surveyid} params={params} />
);

function Stars({ params }: { params: StarRatingParams }) {
  const navigation = useNavigation();
  const { host, state, modifier } = useModifier<StarRatingParams, StarState, StarMembers>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: { title: '', ratings: [] },
    delay: contentDelay,
    needsKey: true,
  });
  const { ready, title, subtitle, ratings } = state;

  const choose = (stars: number, index: number) => {
    if (isAllRated(host.state.ratings)) return;
    const rows = withStars(host.state.ratings, stars, index);
    host.setState({ ratings: rows });
    // The form has the rows' words itself, and a route holds plain values only.
    const form = isAllRated(rows) && modifier.formFor?.(rows.map(({ description, ...row }) => row));
    if (form) navigation.navigate('FormScreen', form);
  };

  return (
    <ModalCard label={Language.get('txt655')} contentStyle={styles.content}>
      {!ready && <ActivityIndicator />}
      {!!title && (
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {title}
        </Text>
      )}
      {!!subtitle && (
        <Text xClass={ratings.length > 1 ? ['textCenter', 'gray400'] : 'textCenter'} style={styles.subtitle}>
          {subtitle}
        </Text>
      )}
      {ratings.map((row, index) => (
        <View key={row.id ?? index} style={[styles.row, index < ratings.length - 1 && styles.beforeNext]}>
          <StarRatingWithTitle {...row} index={index} centered disabled={isAllRated(ratings)} onStarSelect={choose} />
        </View>
      ))}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { minHeight: 150, justifyContent: 'center', paddingTop: 20, paddingBottom: 30 },
  subtitle: { marginTop: 5, marginBottom: 10 },
  row: { paddingTop: 10 },
  beforeNext: { paddingBottom: 15 },
});
