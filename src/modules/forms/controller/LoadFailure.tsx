import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';

import { TextClasses } from './styles';

export const LoadFailure = ({ title, onRetry }: { title: string; onRetry: () => void }) => (
  <>
    <Text role="alert" xClass={TextClasses.errorTitle}>
      {title}
    </Text>
    <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
  </>
);
