import type { ReactNode } from 'react';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { Language } from '@/texts/Language';

import { ModalButtons } from '../ModalButtons';
import { useTechnicalDifficulties } from './useTechnicalDifficulties';

/** Shown when a step of an order has failed. The patient can retry it, or report the problem and leave the order. */
export function TechnicalDifficulties({ route: { params = {} } }: ScreenProps<'Modal__TechnicalDifficulties'>) {
  const { canRetry, retry, isRetrying, report, isReporting, reportStatus, reportAndLeave, isLeaving, leaveOrder } =
    useTechnicalDifficulties(params);

  if (reportStatus === 'sent') {
    return <Notice text={Language.get('txt308')} primary={{ title: Language.get('txt077'), onPress: leaveOrder }} />;
  }
  if (reportStatus === 'failed') {
    return (
      <Notice
        text={Language.get('txt354')}
        secondary={{ title: Language.get('txt261'), onPress: leaveOrder }}
        primary={{ title: Language.get('txt275'), onPress: report, isLoading: isReporting }}
      />
    );
  }
  if (canRetry) {
    return (
      <Notice
        text={Language.get('txt306')}
        secondary={{ title: Language.get('txt309'), onPress: report, disabled: isRetrying }}
        primary={{ title: Language.get('txt310'), onPress: retry, isLoading: isRetrying, disabled: isReporting }}
      />
    );
  }
  return (
    <Notice
      text={Language.get('txt307')}
      primary={{ title: Language.get('txt077'), onPress: reportAndLeave, isLoading: isLeaving }}
    />
  );
}

/** `primary` and `secondary` are the props of the two buttons. */
type NoticeProps = { text: ReactNode; primary: ButtonProps; secondary?: ButtonProps };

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
