import { useState } from 'react';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { mayStillCome } from '@/core/requests/persist';

import { TextClasses } from './styles';

type Props = {
  title: string;
  onRetry: () => void;
  /** Runs by itself while this stands there, until a refusal, and leaves the page as it is unless it succeeds. */
  tryAgain?: () => Promise<unknown>;
};

/** In the place of a form that needs the back end to begin. */
export function LoadFailure({ title, onRetry, tryAgain }: Props) {
  const [isRefused, setIsRefused] = useState(false);
  useTryAgain(!!tryAgain && !isRefused, () => tryAgain?.().catch((failure) => setIsRefused(!mayStillCome(failure))));
  return (
    <>
      <Text role="alert" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
    </>
  );
}
