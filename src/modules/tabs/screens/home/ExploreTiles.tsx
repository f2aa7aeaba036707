import { useNavigation } from '@react-navigation/native';
import Card from 'fluentui-emoji/icons/flat/credit-card.svg';
import House from 'fluentui-emoji/icons/flat/house-with-garden.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import Calendar from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import TestTube from 'fluentui-emoji/icons/flat/test-tube.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { DirectoryScreenNames } from '@/core/screenNames';
import { GridTile } from '@/modules/directory/components/tiles/GridTile';
import { Language } from '@/texts/Language';

const doctorSearchScreen = DirectoryScreenNames.FindADoctor;

/** The rows of tiles. Each tile opens a guide to a feature. The guide's last page opens the feature itself. */
const ExploreTilesInfo = [
  [
    {
      label: Language.get('txt499'),
      renderIcon: () => <ColorIllustration picture={Stethoscope} badge={Calendar} />,
      guide: { __modifierKey: 'Booking/Instructions', screen: doctorSearchScreen },
    },
    {
      label: Language.get('txt501'),
      renderIcon: () => <ColorIllustration picture={Card} />,
      guide: { __modifierKey: 'HealthCard/Instructions', screen: doctorSearchScreen },
    },
  ],
  [
    {
      label: 'Order from VX Pharmacy',
      renderIcon: () => <ColorIllustration picture={Pill} />,
      guide: { __modifierKey: 'Order/Pharmacy', prescriptionDetails: {} },
    },
    {
      label: 'Home Service\nLab Tests',
      renderIcon: () => <ColorIllustration picture={House} badge={TestTube} />,
      guide: { __modifierKey: 'HomeServiceInstructions', formType: 'Services__HomeService' },
    },
  ],
] as const;

const twoLines = { numberOfLines: 2 };

export const ExploreTiles = memo(function ExploreTiles() {
  const navigation = useNavigation();
  return (
    <View style={styles.section}>
      <Text role="heading" xClass="Title1">
        {Language.get('txt498')}
      </Text>
      {ExploreTilesInfo.map((row) => (
        <View key={row[0].label} style={styles.row}>
          {row.map(({ label, renderIcon, guide }) => (
            <GridTile
              key={label}
              label={label}
              icon={renderIcon}
              labelTextProps={twoLines}
              onPress={() => navigation.navigate('Modal__GenericInstructionModal', guide)}
            />
          ))}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ section: { gap: 10 }, row: { flexDirection: 'row', gap: 10 } });
