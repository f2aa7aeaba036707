/*
 * Shows the actions below a completed order, chosen from the survey status, the partner and a
 * feature flag. The status comes from the order or, after a rating, from the store, and decides
 * between rating, viewing the rating and reporting an issue. Pressing the rating button loads the
 * survey, derives the form from it and navigates there. If the survey can't be loaded, an error
 * message appears and the patient stays on the screen.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { medicinePartnerStrings, surveyStatusCodes } from '@/modules/feedback/constants';
import type { Survey } from '@/modules/feedback/schemas';
import { getSurveyData } from '@/modules/feedback/service';
import { isTessalinePharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { isInStage } from '@/modules/orders/status/stages';
import { ReorderButton, ReportIssueButton } from '@/modules/pharmacy/components/pastOrderButtons';
import { Language } from '@/texts/Language';

/**
 * Typed as `unknown[]` so that `includes` accepts a partner code of any type, also a missing one.
 */
const labPartners: unknown[] = [PartnerCodes.vxhomeservicelabs, PartnerCodes.variro, PartnerCodes.vxhpexpress];

type Props = { order: OrderRecord; openDetails: () => void };

/**
 * The buttons to rate a completed order, report an issue, or order again. Hidden after the order's survey has expired.
 */
export function FinishedOrderButtons({ order, openDetails }: Props) {
  const { orderid, partnercode, surveyinfo } = order;
  // The hooks below have to run on each render, before the early return, so they need a string
  // even if the order has no survey.
  const surveyId = surveyinfo?.surveyid ?? '';
  const isReorderEnabled = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  // After a rating, `surveyinfo` keeps its old status (0) until the order is fetched again.
  const storedStatus = useAppSelector((state) => state.Feedback.allSurveys[surveyId]?.status);
  const [openRatingForm, isFormLoading] = useOpenRatingForm(surveyId);
  // `||` lets a status of 0 fall through to the store, which `??` would not. With 0 on the order
  // and 1 in the store, the result is 1. A status other than 0 on the order wins over the store.
  const surveyStatus = surveyinfo?.status || storedStatus || surveyStatusCodes.pending;
  if (!isInStage(order, 'completed') || !surveyinfo || surveyStatus === surveyStatusCodes.expired) return null;

  const isOwnPharmacyOrder = isTessalinePharmacy(partnercode);
  const canRate = surveyStatus === surveyStatusCodes.pending;
  // For the app's own pharmacy, reporting an issue takes the place of the rating button once the
  // survey is no longer pending. Other partners get the button to view the rating, which opens the
  // order details.
  const canReportIssue = isOwnPharmacyOrder && !canRate;
  const rateTitle = Language.get(labPartners.includes(partnercode) ? 'txt158' : 'txt232');
  const viewRatingTitle = Language.get('txt660');
  return (
    <View style={styles.row}>
      {canReportIssue && orderid ? (
        <ReportIssueButton orderid={orderid} />
      ) : (
        <Button
          xClass={isOwnPharmacyOrder ? 'btn004Unselected' : 'btn004Blue'}
          title={canRate ? rateTitle : viewRatingTitle}
          isLoading={isFormLoading}
          onPress={canRate ? openRatingForm : openDetails}
          style={styles.button}
        />
      )}
      {isReorderEnabled && isOwnPharmacyOrder && !!orderid && (
        <ReorderButton orderid={orderid} errorMessage="Failed to add to basket, please try again later." />
      )}
    </View>
  );
}

function useOpenRatingForm(surveyid: string) {
  const navigation = useNavigation();
  return useAsyncAction(async () => {
    // A request that still fails after the retries becomes `undefined`, so a failure and a missing
    // survey both end in the error message below.
    const survey = await retryWithTimeout(() => getSurveyData(surveyid)).catch(() => undefined);
    if (!survey) {
      showError(Language.get('txt676'));
      return;
    }
    // The patient may have opened another screen during the request.
    if (navigation.isFocused()) {
      const noRatingsYet = null;
      navigation.navigate('FormScreen', { ...getFormParams(survey), surveyid, ratings: noRatingsYet });
    }
  });
}

function getFormParams({ feedbacktype, partnercode = '' }: Survey) {
  // The lab check comes first because the partner code alone can decide it: a `vxhpexpress` survey
  // of type `homeservice` still gets the `VaRiroRating` form.
  const isLabRating = feedbacktype === 'variro' || partnercode === PartnerCodes.vxhpexpress;
  if (isLabRating) return { formType: 'VaRiroRating' } as const;
  if (feedbacktype === 'homeservice') return { formType: 'HomeServiceRating' } as const;
  // Any other feedback type ends up here. `partnerType` is undefined for a partner without an
  // entry in `medicinePartnerStrings`.
  return { formType: 'PharmacyOrderRating', partnerType: medicinePartnerStrings[partnercode] } as const;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, minWidth: 0, paddingHorizontal: 5 },
});
