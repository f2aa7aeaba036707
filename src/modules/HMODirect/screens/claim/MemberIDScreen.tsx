import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { TextField } from '@/components/inputs/TextField';
import { useErrorAria } from '@/components/inputs/useErrorAria';
import { Text } from '@/components/text/StyledText';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { ScreenBarProps } from '@/core/screen/PlainScreen.types';

import { useMemberCheck } from './useMemberCheck';

type Props = Pick<ScreenBarProps, 'title' | 'headType'> & {
  partnercode?: string;
  autoFocus?: boolean;
  children: ReactNode;
};

export function MemberIDScreen({ partnercode, autoFocus, children, title, headType }: Props) {
  const { memberid, setMemberID, error, submit, isSubmitting } = useMemberCheck(partnercode);
  const errorAria = useErrorAria(error);
  return (
    <PlainScreen
      title={title}
      headType={headType}
      ready
      lastComponentFloating={false}
      lastComponent={
        <BottomButton onlyPrimary primaryTitle="Continue" isPrimaryLoading={isSubmitting} onPressPrimary={submit} />
      }
    >
      <View style={styles.page}>
        {children}
        {!!partnercode && (
          <>
            <Text role="heading" xClass="Title1">
              Enter your Member ID
            </Text>
            <TextField
              {...errorAria.field}
              aria-label="Member ID"
              placeholder="Member ID"
              autoFocus={autoFocus}
              autoCorrect={false}
              value={memberid}
              onChangeText={setMemberID}
              onSubmitEditing={() => submit()}
            />
            {!!error && (
              <Text role="alert" {...errorAria.error} xClass={['Body3', 'error']}>
                {error}
              </Text>
            )}
          </>
        )}
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ page: { gap: 12, padding: 20 } });
