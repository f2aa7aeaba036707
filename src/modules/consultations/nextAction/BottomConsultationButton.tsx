import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getRecordToken } from '../selectors';
import { BottomButtonStyles, type ButtonKey, getButtonProps } from './buttons';
import { type NextActionsProps, useNextActions } from './useNextActions';

type Props = NextActionsProps & {
  excludedKeys?: readonly ButtonKey[];
  showFooterButtons?: boolean;
  /** Whether to show the short titles of the buttons. */
  useSecondaryIfAvailable?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shown if there are no buttons. */
  children?: ReactNode;
};

/** Buttons for what the patient can do next about a consultation. */
export function BottomConsultationButton(props: Props) {
  const { excludedKeys = [], showFooterButtons = true } = props;
  const consultation = useConsultationWithSurveyStatus(props.data);
  const recordToken = getRecordToken(consultation) ?? '';
  const hasValidToken = useAppSelector(({ Account }) => Boolean(Account.details.validTokenObjectsByToken[recordToken]));
  const { actions, loadingStates } = useNextActions(props);
  const buttonKeys = getButtonProps(consultation, hasValidToken, props.activeCalls).filter(
    (key) => !excludedKeys.includes(key),
  );
  if (!buttonKeys.length || !showFooterButtons) return props.children;

  const canShowMessages = buttonKeys.includes('rateConsult') || buttonKeys.includes('saveScreenshot');
  return (
    <View style={props.containerStyle}>
      {canShowMessages && (
        <SnackbarConsumer position="top" id={props.customSnackBarID} snackbarContainerStyle={styles.snackbar} />
      )}
      <View style={styles.row}>
        {buttonKeys.map((key) => {
          const { title, titleSecondary = title, buttonClass } = BottomButtonStyles[key];
          // A button without its own action opens the details, like a press on the card around it. Don't disable the
          // button instead, because on the web it would block the press.
          const handlePress = actions[key] ?? props.navigateToDetails;
          const isWide = buttonKeys.length > 2 && key === 'rateConsult';
          return (
            <Button
              key={key}
              xClass={buttonClass}
              style={[styles.button, isWide && styles.wideButton]}
              title={props.useSecondaryIfAvailable ? titleSecondary : title}
              isLoading={loadingStates[key]}
              disabled={!handlePress}
              onPress={handlePress}
            />
          );
        })}
      </View>
    </View>
  );
}

/** Adds the latest status of the survey, because the appointment lists aren't updated when the patient answers it. */
function useConsultationWithSurveyStatus(consultation: NextActionsProps['data']) {
  const { surveyinfo } = consultation;
  const surveyStatus = useAppSelector(({ Feedback }) => Feedback.allSurveys[surveyinfo?.surveyid ?? '']?.status);
  return surveyStatus ? { ...consultation, surveyinfo: { ...surveyinfo, status: surveyStatus } } : consultation;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flex: 1, minWidth: 76, paddingHorizontal: 4 },
  // With three buttons in a row, the title "Rate Consultation" needs more space.
  wideButton: { flex: 1.5, minWidth: 112 },
  snackbar: { marginHorizontal: 0 },
});
