import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoyaltyPointsBottomButton } from '@/modules/wallet/components/LoyaltyPointsBottomButton';

import { OrderButton } from '../../orderButton/OrderButton';
import type { FileViewerState } from './useFileViewer';

/** The buttons below the file, or a note if the patient is about to replace this prescription. */
export function FileActions({ screenParams, storedFile, loader, fileListQuery, setBannerConfig }: FileViewerState) {
  if (screenParams.replace) {
    return (
      <View style={styles.note}>
        <Text xClass={['Body3', 'italic', 'textCenter']}>This is the prescription to be replaced.</Text>
      </View>
    );
  }
  if (screenParams.loyaltyPoints) return <LoyaltyPointsBottomButton {...screenParams.loyaltyPoints} />;
  if (storedFile?.pagetype === 'pxreferralletter') {
    return <ReferralButtons referredDoctorIds={storedFile.metadata?.usertags} />;
  }
  // Without the file list, the app doesn't know which order button to show.
  if (!fileListQuery.isReady) {
    return (
      <Button
        xClass="btn001"
        title="Please press to retry"
        isLoading={fileListQuery.isLoading}
        onPress={fileListQuery.refresh}
      />
    );
  }
  // The patient can order even if the app can't show the file.
  const canOrder = loader.isViewerVisible || loader.screenState === 'UNSUPPORTED';
  if (!canOrder) return null;
  // `OrderButton` passes `screenParams` on to the order screens, so it also needs them as one object.
  return <OrderButton {...screenParams} screenParams={screenParams} onBannerConfigChange={setBannerConfig} />;
}

/** Buttons to book one of the doctors in a referral, or to view their profiles. */
function ReferralButtons({ referredDoctorIds }: { referredDoctorIds?: string[] }) {
  const navigation = useNavigation();
  if (!referredDoctorIds?.length) return null;
  const openDoctorSelector = (options: { forBooking: boolean }) =>
    navigation.navigate('Modal__ReferralSelectDoctor', { usertags: referredDoctorIds, ...options });
  return (
    <BottomButton
      primaryTitle="Book Consultation"
      onPressPrimary={() => openDoctorSelector({ forBooking: true })}
      secondaryTitle="View Profile"
      onPressSecondary={() => openDoctorSelector({ forBooking: false })}
    />
  );
}

const styles = StyleSheet.create({ note: { padding: 15, backgroundColor: Theme.Colors.brand.gray50 } });
