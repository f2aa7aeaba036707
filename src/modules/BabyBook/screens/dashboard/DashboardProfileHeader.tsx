/*
 * Shows the name, the age and, where needed, the doctor of the selected baby above the dashboard
 * cards. The number of babies decides whether the header is also a button: with two or more, it
 * opens a bottom sheet through a ref.
 */
import ChevronDownIcon from '@tabler/icons/outline/chevron-down.svg';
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
import { useDistinguishingDoctorName } from '@/modules/queueTokens/people/useDistinguishingDoctorName';

/**
 * Shared by the chevron and the empty view opposite it, which have to be equally wide.
 */
const chevronSize = { width: 20, height: 20 };

/** The selected baby. If there are several babies, a press opens a list to select another baby. */
export const DashboardProfileHeader = memo(function DashboardProfileHeader() {
  const selectorRef = useRef<BabySelectorRef>(null);
  const { selectedBaby, ageString } = useSelectedBaby();
  const { babies } = useBabies();
  const hasSeveralBabies = babies.length > 1;
  const doctorName = useDistinguishingDoctorName(babies, selectedBaby);
  // The sheet is mounted only if there are several babies, so the ref can be null.
  const openSelector = () => selectorRef.current?.present();

  // With one baby, `onPress` is undefined and the chevron, its spacer and the sheet are all
  // absent. With no selected baby, the name falls back to "My Baby" and the age line is left out,
  // since there is no age to show.
  return (
    <>
      <Touchable onPress={hasSeveralBabies ? openSelector : undefined} style={styles.header}>
        <View style={styles.nameRow}>
          {/* This empty view is as wide as the chevron on the right, so that the name is centred. */}
          {hasSeveralBabies && <View style={chevronSize} />}
          <Text xClass={['Headline3', 'flexShrink']} numberOfLines={2}>
            {selectedBaby?.displayname ?? 'My Baby'}
          </Text>
          {hasSeveralBabies && <ChevronDownIcon aria-hidden {...chevronSize} color={Theme.Colors.brand.gray600} />}
        </View>
        {!!doctorName && <Text xClass={['Body1', 'textCenter']}>{doctorName}</Text>}
        {selectedBaby && <Text xClass={['Body1', 'gray400', 'textCenter']}>{ageString} old</Text>}
      </Touchable>
      {hasSeveralBabies && <BabyProfileSelectorBottomSheet ref={selectorRef} />}
    </>
  );
});

const styles = StyleSheet.create({
  header: { gap: 2, paddingHorizontal: 16, paddingTop: 6, paddingBottom: 14 },
  nameRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
