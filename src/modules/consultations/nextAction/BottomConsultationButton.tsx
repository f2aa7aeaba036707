import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getPatientToken } from '../selectors';
import { BottomButtonStyles, type ButtonKey, getButtonProps } from './buttons';
import { type Subject, useNextActions } from './useNextActions';

type Props = Subject & {
  excludedKeys?: readonly ButtonKey[];
  showFooterButtons?: boolean;
  /** Takes the shorter title where a button has two. */
  useSecondaryIfAvailable?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shown where there is no button. */
  children?: ReactNode;
};

/** The next things that the patient can do about a consultation. */
export function BottomConsultationButton(props: Props) {
  const { data, excludedKeys = [], showFooterButtons = true } = props;
  const hasValidToken = useAppSelector(({ Account }) =>
    Boolean(Account.details.validTokenObjectsByToken[getPatientToken(data) ?? '']),
  );
  const { actions, busy } = useNextActions(props);
  // The lists learn of an answered survey only at their next refresh.
  const { surveyinfo } = data;
  const status = useAppSelector(({ Feedback }) => Feedback.allSurveys[surveyinfo?.surveyid ?? '']?.status);
  const keys = getButtonProps(
    status ? { ...data, surveyinfo: { ...surveyinfo, status } } : data,
    hasValidToken,
    props.activeCalls,
  ).filter((key) => !excludedKeys.includes(key));
  if (!keys.length || !showFooterButtons) return props.children;

  return (
    <View style={props.containerStyle}>
      {(keys.includes('rateConsult') || keys.includes('saveScreenshot')) && (
        <SnackbarConsumer position="top" id={props.customSnackBarID} snackbarContainerStyle={styles.snackbar} />
      )}
      <View style={styles.row}>
        {keys.map((key) => {
          const { title, titleSecondary = title, buttonClass } = BottomButtonStyles[key];
          // On a card it counts as a press on the card, which a browser's disabled button would swallow.
          const onPress = actions[key] ?? props.navigateToDetails;
          return (
            <Button
              key={key}
              xClass={buttonClass}
              style={[styles.button, keys.length > 2 && key === 'rateConsult' && styles.wider]}
              title={props.useSecondaryIfAvailable ? titleSecondary : title}
              isLoading={busy[key]}
              disabled={!onPress}
              onPress={onPress}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flex: 1, minWidth: 76, paddingHorizontal: 4 },
  // In a third of a card its second word would be cut.
  wider: { flex: 1.5, minWidth: 112 },
  snackbar: { marginHorizontal: 0 },
});
