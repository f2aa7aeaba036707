/*
 * Shows the star ratings that belong to the route's `__modifierKey`, and moves on to a form once
 * all of them are given. `useModifier` picks the settings from `Modifiers` and holds the title,
 * subtitle and ratings as state. Each press goes through `selectStars`, which stores the new
 * ratings. The press that completes them also calls `openForm`, so there is no submit button.
 */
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
import { isAllRated, updateStars } from '../stars/ratings';
import { StarRatingWithTitle } from '../stars/StarRating';
import type { StarRatingMembers, StarRatingState } from '../stars/types';
import type { Rating } from '../types';
import { ModalCard } from './ModalCard';

/** Asks for one or more star ratings of an order or a consultation, and then opens a form with more questions. */
export const StarRatingModal = ({ route: { params } }: ScreenProps<'Modal__StarRating'>) => (
  // The `key` resets the ratings when the modal opens for another survey.
  <StarRatings key={params?.surveyid} params={params} />
);

function StarRatings({ params }: { params: StarRatingParams }) {
  const navigation = useNavigation();
  // Starts with an empty title and no ratings, so only the activity indicator shows until the
  // state is ready. The chosen modifier also provides `createFormParams`, which `openForm` needs
  // later.
  const { screen, state, modifier } = useModifier<StarRatingParams, StarRatingState, StarRatingMembers>({
    table: Modifiers,
    key: params?.__modifierKey,
    params,
    initialState: { title: '', ratings: [] },
    delay: contentDelay,
    needsKey: true,
  });
  const { ready, title, subtitle, ratings } = state;

  const openForm = (finalRatings: Rating[]) => {
    // Route params must not contain React elements. The form creates the descriptions again.
    const ratingParams = finalRatings.map(({ description, ...rating }) => rating);
    // The modifier decides which form opens and what it receives. Without form params, nothing is
    // opened.
    const formParams = modifier.createFormParams?.(ratingParams);
    if (formParams) navigation.navigate('FormScreen', formParams);
  };
  const selectStars = (stars: number, ratingIndex: number) => {
    // Unlike `state`, `screen.state` is updated immediately, so a quick second press can't open the form twice.
    if (isAllRated(screen.state.ratings)) return;
    // With two ratings, the first press only stores its stars and the modal stays. The second
    // press completes the set and opens the form.
    const newRatings = updateStars(screen.state.ratings, { ratingIndex, stars });
    screen.setState({ ratings: newRatings });
    // Pass `newRatings` here, because `state` in this closure still holds the ratings from the
    // last render, without this press.
    if (isAllRated(newRatings)) openForm(newRatings);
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
      {ratings.map((rating, index) => {
        // The last rating gets no gap below it, so a single rating has none either.
        const isLast = index === ratings.length - 1;
        return (
          <View key={rating.id ?? index} style={[styles.rating, !isLast && styles.ratingGap]}>
            <StarRatingWithTitle
              {...rating}
              index={index}
              centered
              disabled={isAllRated(ratings)}
              onStarSelect={selectStars}
            />
          </View>
        );
      })}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { minHeight: 150, justifyContent: 'center', paddingTop: 20, paddingBottom: 30 },
  subtitle: { marginTop: 5, marginBottom: 10 },
  rating: { paddingTop: 10 },
  ratingGap: { paddingBottom: 15 },
});
