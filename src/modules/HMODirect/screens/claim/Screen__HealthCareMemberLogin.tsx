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

import { HealthCardBottomSheet, type Insurer, insurer } from './HealthCardBottomSheet';
import { MemberIDScreen } from './MemberIDScreen';

/** Signs in with a health card in place of a mobile number. */
export function Screen__HealthCareMemberLogin() {
  const insurers = listOf(insurer)(useFeatureFlagSelector((flags) => flags.app_vxhmodirect?.AvailableHMOList)) ?? [];
  const [selected, select] = useState<Insurer>();
  const sheet = useRef<SheetRef>(null);
  const timer = useTimer();
  const openSheet = () => sheet.current?.present();

  const begin = useEffectEvent(() => {
    getPartnerData(1).catch(() => {});
    const first = insurers.find(({ disabled }) => !disabled);
    if (first && insurers.length > 2) openSheet();
    if (!first || insurers.length > 1) return;
    select(first);
    timer.start(1000, () => showMessage({ message: 'We have automatically selected the HMO for you' }));
  });
  useEffect(() => begin(), []);

  return (
    <MemberIDScreen title="Health Card Member Login" headType="chevron" partnercode={selected?.id}>
      <Text role="heading" xClass="Title1">
        Choose your health card provider
      </Text>
      <ListSelection
        value={selected}
        title={selected?.label}
        placeHolder="Choose from Selected HMOs"
        icon={<Card aria-hidden width={30} height={30} color={Theme.Colors.brand.dodgerblue} />}
        actionTitle={Language.get('txt137')}
        onPress={openSheet}
        actionOnPress={openSheet}
      />
      <HealthCardBottomSheet ref={sheet} insurers={insurers} selectedHMO={selected} onHMOSelected={select} />
    </MemberIDScreen>
  );
}
