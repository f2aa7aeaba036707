import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useTryAgain } from '@/core/hooks/useTryAgain';

import { TextClasses } from './styles';

type Props = {
  title: string;
  onRetry: () => void;
  /** Runs by itself for as long as this stands there, and leaves the page as it is unless it succeeds. */
  tryAgain?: () => unknown;
};

/** In the place of a form that needs the back end to begin. */
export function LoadFailure({ title, onRetry, tryAgain }: Props) {
  useTryAgain(!!tryAgain, () => tryAgain?.());
  return (
    <>
      <Text role="alert" xClass={TextClasses.errorTitle}>
        {title}
      </Text>
      <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
    </>
  );
}
