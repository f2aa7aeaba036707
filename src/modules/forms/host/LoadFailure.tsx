import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';

import { TextClasses } from './styles';

/** Replaces a form whose data could not be fetched. */
export const LoadFailure = ({ title, onRetry }: { title: string; onRetry: () => void }) => (
  <>
    <Text role="alert" xClass={TextClasses.errorTitle}>
      {title}
    </Text>
    <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
  </>
);
