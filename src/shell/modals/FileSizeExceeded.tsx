import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export function FileSizeExceeded() {
  const navigation = useNavigation();
  return (
    <ModalWrapper>
      <ModalPanel>
        <Text role="heading" xClass={['Title1', 'textCenter', 'mb10']}>
          File is too big!
        </Text>
        <Text xClass={['Body1', 'textCenter']} style={{ marginBottom: Theme.Spacing.LARGE }}>
          The file has to be within 10MB.
        </Text>
        <Button xClass="primary" title="Close" onlyOnce onPress={navigation.goBack} />
      </ModalPanel>
    </ModalWrapper>
  );
}
