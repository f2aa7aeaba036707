import ChevronDown from '@tabler/icons/outline/chevron-down.svg';
import { memo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import {
  BabyProfileSelectorBottomSheet,
  type BabySelectorRef,
} from '@/modules/healthRecords/components/BabyProfileSelectorBottomSheet';
import { useDistinguishingDoctor } from '@/modules/queueTokens/people/useDistinguishingDoctor';

const chevron = { width: 20, height: 20 };

export const DashboardProfileHeader = memo(function DashboardProfileHeader() {
  const selector = useRef<BabySelectorRef>(null);
  const { selectedBaby, ageString } = useSelectedBaby();
  const { babies } = useBabies();
  const hasChoice = babies.length > 1;
  const doctor = useDistinguishingDoctor(babies, selectedBaby);

  return (
    <>
      <Touchable onPress={hasChoice ? () => selector.current?.present() : undefined} style={styles.header}>
        <View style={styles.line}>
          {hasChoice && <View style={chevron} />}
          <Text xClass={['Headline3', 'flexShrink']} numberOfLines={2}>
            {selectedBaby?.displayname ?? 'My Baby'}
          </Text>
          {hasChoice && <ChevronDown aria-hidden {...chevron} color={Theme.Colors.brand.gray600} />}
        </View>
        {!!doctor && <Text xClass={['Body1', 'textCenter']}>{doctor}</Text>}
        {selectedBaby && <Text xClass={['Body1', 'gray400', 'textCenter']}>{ageString} old</Text>}
      </Touchable>
      {hasChoice && <BabyProfileSelectorBottomSheet ref={selector} />}
    </>
  );
});

const styles = StyleSheet.create({
  header: { gap: 2, paddingHorizontal: 16, paddingTop: 6, paddingBottom: 14 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
