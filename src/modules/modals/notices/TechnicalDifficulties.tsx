/*
 * Chooses one of four notices from the state of `useTechnicalDifficulties`, which does the
 * retrying, reporting and closing. The outcome of a report is checked first, then whether retries
 * are left, and the last notice remains for when there are none. All four share the layout of
 * `Notice` and differ in their text and buttons.
 */
import type { ReactNode } from 'react';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { Language } from '@/texts/Language';

import { ModalButtons } from '../ModalButtons';
import { useTechnicalDifficulties } from './useTechnicalDifficulties';

/**
 * Shown when a step of an order has failed. The patient can retry the step, or report the problem and leave the order.
 */
export function TechnicalDifficulties({ route: { params = {} } }: ScreenProps<'Modal__TechnicalDifficulties'>) {
  const {
    canRetry,
    retry,
    isRetrying,
    submitReport,
    isSubmittingReport,
    reportStatus,
    reportAndLeave,
    isLeaving,
    leaveOrder,
  } = useTechnicalDifficulties(params);
  const okTitle = Language.get('txt077');

  // Must come before the check of `canRetry`, which stays true when the patient reports the
  // problem with retries left. In the other order, the retry notice would hide the outcome of the
  // report.
  if (reportStatus === 'sent') {
    const thanksForReport = Language.get('txt308');
    return <Notice text={thanksForReport} primary={{ title: okTitle, onPress: leaveOrder }} />;
  }
  // The status stays 'failed' while the report is sent again, so this notice remains visible with
  // a spinner until the new outcome replaces it.
  if (reportStatus === 'failed') {
    const reportError = Language.get('txt354');
    const cancelTitle = Language.get('txt261');
    const sendAgainTitle = Language.get('txt275');
    return (
      <Notice
        text={reportError}
        secondary={{ title: cancelTitle, onPress: leaveOrder }}
        primary={{ title: sendAgainTitle, onPress: submitReport, isLoading: isSubmittingReport }}
      />
    );
  }
  // The two actions block each other: a running retry disables the report button, and a report
  // being sent disables the retry button. Otherwise a retry could close the modal in the middle of
  // a report.
  if (canRetry) {
    const pleaseRetry = Language.get('txt306');
    const reportTitle = Language.get('txt309');
    const retryTitle = Language.get('txt310');
    return (
      <Notice
        text={pleaseRetry}
        secondary={{ title: reportTitle, onPress: submitReport, disabled: isRetrying }}
        primary={{ title: retryTitle, onPress: retry, isLoading: isRetrying, disabled: isSubmittingReport }}
      />
    );
  }
  // Reached with no retries left, or when there was no task to retry. OK sends the report and then
  // leaves the order, even if the report fails.
  const pleaseTryLater = Language.get('txt307');
  return <Notice text={pleaseTryLater} primary={{ title: okTitle, onPress: reportAndLeave, isLoading: isLeaving }} />;
}

type NoticeProps = { text: ReactNode; primary: ButtonProps; secondary?: ButtonProps };

/**
 * Without `secondary`, the notice has a single button. The spread comes after `xClass`, so a
 * caller can also replace the style of a button.
 */
const Notice = ({ text, primary, secondary }: NoticeProps) => (
  <ModalWrapper label="Technical difficulties">
    <ModalPanel>
      <Text role="alert" xClass="Title1">
        {text}
      </Text>
      <ModalButtons>
        {secondary && <Button xClass="btn004Unselected" {...secondary} />}
        <Button xClass="btn004Blue" {...primary} />
      </ModalButtons>
    </ModalPanel>
  </ModalWrapper>
);
