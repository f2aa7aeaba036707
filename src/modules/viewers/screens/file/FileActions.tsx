import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoyaltyPointsBottomButton } from '@/modules/wallet/components/LoyaltyPointsBottomButton';

import { OrderButton } from '../../orderButton/OrderButton';
import type { FileViewerState } from './useFileViewer';

/** What stands under a file. */
export function FileActions({ screenParams, record, file, tokenFiles, setBannerConfig }: FileViewerState) {
  if (screenParams.replace) {
    return (
      <View style={styles.note}>
        <Text xClass={['Body3', 'italic', 'textCenter']}>This is the prescription to be replaced.</Text>
      </View>
    );
  }
  if (screenParams.loyaltyPoints) return <LoyaltyPointsBottomButton {...screenParams.loyaltyPoints} />;
  if (record?.pagetype === 'pxreferralletter') return <BottomButton__Referral usertags={record.metadata?.usertags} />;
  if (!tokenFiles.areKnown) {
    return (
      <Button
        xClass="btn001"
        title="Please press to retry"
        isLoading={tokenFiles.isLoading}
        onPress={tokenFiles.fetch}
      />
    );
  }
  if (!file.isShown && file.screenState !== 'UNSUPPORTED') return null;
  return <OrderButton {...screenParams} screenParams={screenParams} buttonTypeSideEffect={setBannerConfig} />;
}

function BottomButton__Referral({ usertags }: { usertags?: string[] }) {
  const navigation = useNavigation();
  if (!usertags?.length) return null;
  const choose = (forBooking: boolean) => () =>
    navigation.navigate('Modal__ReferralSelectDoctor', { usertags, forBooking });
  return (
    <BottomButton
      primaryTitle="Book Consultation"
      onPressPrimary={choose(true)}
      secondaryTitle="View Profile"
      onPressSecondary={choose(false)}
    />
  );
}

const styles = StyleSheet.create({ note: { padding: 15, backgroundColor: Theme.Colors.brand.gray50 } });
