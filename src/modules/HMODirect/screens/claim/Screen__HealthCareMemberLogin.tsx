import Card from '@tabler/icons/outline/id.svg';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useTimer } from '@/core/hooks/useTimer';
import { listOf } from '@/core/schemas/schema';
import { showMessage } from '@/core/snackbar/showMessage';
import { getPartnerData } from '@/modules/orders/partners/service';
import { Language } from '@/texts/Language';

import { HealthCardBottomSheet, type Insurer, insurerSchema } from './HealthCardBottomSheet';
import { MemberIDScreen } from './MemberIDScreen';

const messageDelayMs = 1000;
/** With at least this many insurers, the list of insurers opens automatically. */
const manyInsurers = 3;
const maxPartnerAgeMinutes = 1;
const parseInsurers = listOf(insurerSchema);

/**
 * Lets the patient sign in with the member ID of a health card instead of a mobile number. Nothing in the app opens
 * this screen: the button "Health Card Member Login" opens `HMODirectProviders`, and then `HMODirectClaim`.
 */
export function Screen__HealthCareMemberLogin() {
  const insurerFlag = useFeatureFlagSelector((flags) => flags.app_vxhmodirect?.AvailableHMOList);
  const insurers = parseInsurers(insurerFlag) ?? [];
  const [selectedInsurer, setSelectedInsurer] = useState<Insurer>();
  const sheetRef = useRef<SheetRef>(null);
  const messageTimer = useTimer();
  const openSheet = () => sheetRef.current?.present();

  const startSelection = useEffectEvent(() => {
    const availableInsurer = insurers.find(({ disabled }) => !disabled);
    if (!availableInsurer) return;
    if (insurers.length >= manyInsurers) openSheet();
    if (insurers.length === 1) {
      setSelectedInsurer(availableInsurer);
      messageTimer.start(messageDelayMs, () =>
        showMessage({ message: 'We have automatically selected the HMO for you' }),
      );
    }
  });
  useEffect(() => {
    getPartnerData(maxPartnerAgeMinutes).catch(() => {});
    startSelection();
  }, []);

  return (
    <MemberIDScreen title="Health Card Member Login" headType="chevron" partnercode={selectedInsurer?.id}>
      <Text role="heading" xClass="Title1">
        Choose your health card provider
      </Text>
      <ListSelection
        value={selectedInsurer}
        title={selectedInsurer?.label}
        placeHolder="Choose from Selected HMOs"
        icon={<Card aria-hidden width={30} height={30} color={Theme.Colors.brand.dodgerblue} />}
        actionTitle={Language.get('txt137')}
        onPress={openSheet}
        actionOnPress={openSheet}
      />
      <HealthCardBottomSheet
        ref={sheetRef}
        insurers={insurers}
        selectedHMO={selectedInsurer}
        onHMOSelected={setSelectedInsurer}
      />
    </MemberIDScreen>
  );
}
