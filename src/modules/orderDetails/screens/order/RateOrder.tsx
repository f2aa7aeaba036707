/*
 * Lets a patient rate an order that has a survey id. The survey is loaded first, then a button
 * gives way to a row of stars, and pressing a star sends the rating. A rating stored in the survey
 * takes precedence over the one chosen here and locks the stars.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { submitSurveyData } from '@/modules/feedback/service';
import { StarRating } from '@/modules/feedback/stars/StarRating';
import { shouldPromptStoreReview } from '@/modules/feedback/storeReview';
import { useSurvey } from '@/modules/feedback/useSurvey';
import type { OrderRecord } from '@/modules/orders/schemas';

const maxRating = 5;

export function RateOrder({ orderData: order }: { orderData: OrderRecord }) {
  const surveyid = order.surveyinfo?.surveyid;
  // The key remounts the component for another survey, so a rating chosen for one order can't
  // appear on the next.
  return surveyid ? <Rating key={surveyid} surveyid={surveyid} /> : null;
}

function Rating({ surveyid }: { surveyid: string }) {
  const { survey, isBusy: isSurveyLoading } = useSurvey(surveyid);
  const submittedRating = survey?.response?.orderrating;
  /** Undefined until the patient presses "Rate Order". The press sets the rating to 0, which shows the stars. */
  const [selectedRating, setSelectedRating] = useState<number>();

  // This depends on the stored rating, not on the pressed one, so a failed submission doesn't
  // trigger it. It also runs when a survey loads with 5 stars already stored.
  useEffect(() => {
    if (submittedRating === maxRating) void shouldPromptStoreReview();
  }, [submittedRating]);

  // The choice is stored before the request, so the stars show it while sending. After a failure
  // it stays visible and the stars can be pressed again.
  const [submitRating, isSubmitting] = useAsyncAction(async (orderrating: number) => {
    setSelectedRating(orderrating);
    const response = { orderrating, orderimprove: [], orderopenfeedback: '' };
    await submitSurveyData(surveyid, response).then(
      () => showSuccess('Rating successfully sent'),
      () => showError('An error occurred when submitting your rating'),
    );
  });

  function renderContent() {
    if (isSurveyLoading) return <ActivityIndicator showLogo={false} size="small" />;
    if (!survey) return null;
    // A selected 0 is not undefined, so it leads to empty stars and not back to the button.
    const rating = submittedRating || selectedRating;
    if (rating === undefined) {
      const showStars = () => setSelectedRating(0);
      return <Button xClass="btn004Unselected" title="Rate Order" onPress={showStars} style={styles.button} />;
    }
    return (
      <StarRating
        starRating={rating}
        numberOfStars={maxRating}
        disabled={isSubmitting || !!submittedRating}
        onStarSelected={submitRating}
      />
    );
  }
  return <View style={styles.container}>{renderContent()}</View>;
}

const styles = StyleSheet.create({
  container: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  button: { alignSelf: 'stretch' },
});
