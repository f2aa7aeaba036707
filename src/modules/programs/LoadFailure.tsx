import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { TextClasses } from '@/modules/forms/host/styles';

/** In the place of a form that needs the back end to begin. */
export const LoadFailure = ({ onRetry }: { onRetry: () => void }) => (
  <>
    <Text role="alert" xClass={TextClasses.errorTitle}>
      Unable to retrieve information
    </Text>
    <Button xClass="btn004Blue" title="Retry" onPress={onRetry} />
  </>
);
