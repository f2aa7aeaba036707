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
import { isOwnPharmacy, PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { isInStage } from '@/modules/orders/status/stages';
import { ReorderButton, ReportIssueButton } from '@/modules/pharmacy/components/pastOrderButtons';
import { Language } from '@/texts/Language';

const laboratories: unknown[] = [PartnerCodes.vxhomeservicelabs, PartnerCodes.variro, PartnerCodes.vxhpexpress];

/** Rating, reporting and ordering again, for as long as the order's survey hasn't expired. */
export function FinishedOrderButtons({ order, openDetails }: { order: OrderRecord; openDetails: () => void }) {
  const { orderid, partnercode, surveyinfo } = order;
  const hasBasket = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  // Right after a rating the stored survey knows more than the order.
  const stored = useAppSelector((state) => state.Feedback.allSurveys[surveyinfo?.surveyid ?? '']?.status);
  const [rate, isOpening] = useRating(surveyinfo?.surveyid ?? '');
  const status = surveyinfo?.status || stored || surveyStatusCodes.pending;
  if (!isInStage(order, 'completed') || !surveyinfo || status === surveyStatusCodes.expired) return null;

  const isOwn = isOwnPharmacy(partnercode);
  const isPending = status === surveyStatusCodes.pending;
  const rateTitle = Language.get(laboratories.includes(partnercode) ? 'txt158' : 'txt232');
  return (
    <View style={styles.row}>
      {isOwn && orderid && !isPending ? (
        <ReportIssueButton orderid={orderid} />
      ) : (
        <Button
          xClass={isOwn ? 'btn004Unselected' : 'btn004Blue'}
          title={isPending ? rateTitle : Language.get('txt660')}
          isLoading={isOpening}
          onPress={isPending ? rate : openDetails}
          style={styles.button}
        />
      )}
      {hasBasket && isOwn && !!orderid && (
        <ReorderButton orderid={orderid} failure="Failed to add to basket, please try again later." />
      )}
    </View>
  );
}

function useRating(surveyid: string) {
  const navigation = useNavigation();
  return useAsyncAction(async () => {
    const survey = await retryWithTimeout(() => getSurveyData(surveyid)).catch(() => undefined);
    if (!survey) showError(Language.get('txt676'));
    else if (navigation.isFocused()) navigation.navigate('FormScreen', { ...formFor(survey), surveyid, ratings: null });
  });
}

function formFor({ feedbacktype, partnercode = '' }: Survey) {
  if (feedbacktype === 'variro' || partnercode === PartnerCodes.vxhpexpress)
    return { formType: 'VaRiroRating' } as const;
  if (feedbacktype === 'homeservice') return { formType: 'HomeServiceRating' } as const;
  return { formType: 'PharmacyOrderRating', partnerType: medicinePartnerStrings[partnercode] } as const;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, minWidth: 0, paddingHorizontal: 5 },
});
