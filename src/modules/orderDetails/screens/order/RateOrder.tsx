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

/** The stars for a delivered order. */
export function RateOrder({ orderData }: { orderData: OrderRecord }) {
  const surveyid = orderData.surveyinfo?.surveyid;
  return surveyid ? <Rating key={surveyid} surveyid={surveyid} /> : null;
}

function Rating({ surveyid }: { surveyid: string }) {
  const { survey, isBusy } = useSurvey(surveyid);
  const given = survey?.response?.orderrating;
  const [chosen, setChosen] = useState<number>();

  useEffect(() => {
    if (given === 5) void shouldPromptStoreReview();
  }, [given]);

  const [rate, isSending] = useAsyncAction(async (orderrating: number) => {
    setChosen(orderrating);
    const answer = { orderrating, orderimprove: [], orderopenfeedback: '' };
    await submitSurveyData(surveyid, answer).then(
      () => showSuccess('Rating successfully sent'),
      () => showError('An error occurred when submitting your rating'),
    );
  });

  const stars = given || chosen;
  return (
    <View style={styles.area}>
      {isBusy ? (
        <ActivityIndicator showLogo={false} size="small" />
      ) : !survey ? undefined : stars === undefined ? (
        <Button xClass="btn004Unselected" title="Rate Order" onPress={() => setChosen(0)} style={styles.button} />
      ) : (
        <StarRating starRating={stars} numberOfStars={5} disabled={isSending || !!given} onStarSelected={rate} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  button: { alignSelf: 'stretch' },
});
