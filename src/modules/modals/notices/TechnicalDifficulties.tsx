import type { ReactNode } from 'react';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import type { ScreenProps } from '@/core/navigation/Route';
import { Language } from '@/texts/Language';

import { ModalButtons } from '../ModalButtons';
import { useDifficulties } from './useDifficulties';

/** A step of an order has failed: try it again, or report it and leave the order. */
export function TechnicalDifficulties({ route: { params = {} } }: ScreenProps<'Modal__TechnicalDifficulties'>) {
  const { canRetry, report, retry, retrying, sendReport, reporting, reportAndLeave, leaving, leaveFlow } =
    useDifficulties(params);

  if (report === 'sent') {
    return <Notice title={Language.get('txt308')} primary={{ title: Language.get('txt077'), onPress: leaveFlow }} />;
  }
  if (report === 'failed') {
    return (
      <Notice
        title={Language.get('txt354')}
        secondary={{ title: Language.get('txt261'), onPress: leaveFlow }}
        primary={{ title: Language.get('txt275'), onPress: sendReport, isLoading: reporting }}
      />
    );
  }
  if (canRetry) {
    return (
      <Notice
        title={Language.get('txt306')}
        secondary={{ title: Language.get('txt309'), onPress: sendReport, disabled: retrying }}
        primary={{ title: Language.get('txt310'), onPress: retry, isLoading: retrying, disabled: reporting }}
      />
    );
  }
  return (
    <Notice
      title={Language.get('txt307')}
      primary={{ title: Language.get('txt077'), onPress: reportAndLeave, isLoading: leaving }}
    />
  );
}

const Notice = ({ title, primary, secondary }: { title: ReactNode; primary: ButtonProps; secondary?: ButtonProps }) => (
  <ModalWrapper label="Technical difficulties">
    <ModalPanel>
      <Text role="alert" xClass="Title1">
        {title}
      </Text>
      <ModalButtons>
        {secondary && <Button xClass="btn004Unselected" {...secondary} />}
        <Button xClass="btn004Blue" {...primary} />
      </ModalButtons>
    </ModalPanel>
  </ModalWrapper>
);
