import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';
import { Language } from '@/texts/Language';

import { ButtonRow } from '../../blocks/ButtonRow';

const maxReasonLength = 100;
const fieldLabel = 'Cancellation Reason';
const { purple, light, gray900 } = Theme.Colors.brand;

/** Asks for the reason of a cancellation. The previous screen then cancels the booking. */
export function HPECancellationModal({ route: { params } }: ScreenProps<'Modal__HPExpressCancellation'>) {
  const navigation = useNavigation();
  const [cancelReason, setCancelReason] = useState(params.cancelReason ?? '');
  const [isInputFocused, setIsInputFocused] = useState(true);
  const close = () => navigation.goBack();
  useBackKey(close);

  return (
    <ModalWrapper>
      <ModalPanel>
        <Headings heading={Language.get('txt270')} subheading="You're this close to getting your booking confirmed." />
        <Text xClass={['Label1', 'gray400']} style={styles.label}>
          {fieldLabel}
        </Text>
        <TextInput
          aria-label={fieldLabel}
          multiline
          numberOfLines={3}
          textAlignVertical="top"
          value={cancelReason}
          onChangeText={(text) => setCancelReason(text.slice(0, maxReasonLength))}
          onFocus={() => setIsInputFocused(true)}
          onBlur={() => setIsInputFocused(false)}
          style={[styles.input, { borderColor: isInputFocused ? purple : light }]}
        />
        <ButtonRow>
          <Button xClass="btn004Unselected" title="No" onlyOnce onPress={close} />
          <Button
            xClass="btn004Blue"
            title="Yes"
            onlyOnce
            onPress={() => returnTo(params.prevState, { cancelBooking: true, cancelReason })}
          />
        </ButtonRow>
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  label: { marginTop: 20, marginBottom: 5 },
  input: {
    minHeight: 80,
    maxHeight: 100,
    marginBottom: 20,
    padding: 10,
    borderWidth: 1,
    borderRadius: 5,
    outlineColor: purple,
    color: gray900,
    fontFamily: Theme.Typography.TypeFaces.DDIN,
    fontSize: 16,
  },
});
