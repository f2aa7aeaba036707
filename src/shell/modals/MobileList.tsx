import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Icon } from '@/components/icons/Icon';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import { goToDialler } from '@/core/links';
import type { ScreenProps } from '@/core/navigation/Route';

export type MobileListParams = {
  mobileList?: string[];
  title?: string;
  /** Called with the pressed number. By default, the dialler opens. */
  DialButton?: (number: string) => void;
  /** Called when the patient closes the list with its icon or the back key. */
  CancelButton?: () => void;
};

type Props = ScreenProps<'Modal__MobileList'>;

export function MobileList({ route }: Props) {
  const { mobileList = [], title, DialButton = goToDialler, CancelButton } = route.params ?? {};
  const navigation = useNavigation();
  const isClosingRef = useRef(false);

  const close = () => {
    if (isClosingRef.current) return;
    isClosingRef.current = true;
    CancelButton?.();
    navigation.goBack();
  };
  useBackKey(close);

  const hasNoNumbers = mobileList.length === 0;
  useEffect(() => {
    if (hasNoNumbers) navigation.goBack();
  }, [hasNoNumbers, navigation]);

  return (
    <ModalWrapper>
      <ModalPanel>
        <Touchable aria-label="Close" style={styles.close} onPress={close}>
          <Icon name="close" size={24} />
        </Touchable>
        <Text xClass={['Title3', 'mb10']} style={styles.title}>
          {title || 'Select a number to dial'}
        </Text>
        {mobileList.filter(Boolean).map((phoneNumber) => (
          <Touchable key={phoneNumber} style={styles.number} onPress={() => DialButton(phoneNumber)}>
            <Text xClass={['Hyperlink1', 'linkColor']}>{phoneNumber}</Text>
          </Touchable>
        ))}
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  close: { position: 'absolute', top: Theme.Spacing.MEDIUM, right: Theme.Spacing.MEDIUM, height: 24, zIndex: 1 },
  title: { marginRight: 24 },
  number: { height: 44, justifyContent: 'center' },
});
