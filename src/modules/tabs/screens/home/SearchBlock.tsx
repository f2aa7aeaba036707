import { useNavigation } from '@react-navigation/native';
import Pin from '@tabler/icons/filled/map-pin.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { SearchIcon } from '@/components/icons/SearchIcon';
import { Row } from '@/components/layout/Row';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logPress } from '@/core/logging/logging';
import { DirectoryScreenNames } from '@/core/screenNames';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Language } from '@/texts/Language';

const { gray100, gray400, primary } = Theme.Colors.brand;
const selectedColor = '#736FDB';

/** Buttons to search for doctors and to select the location. */
export function SearchBlock() {
  const navigation = useNavigation();
  const locationName = useAppSelector((state) => state.Booking.filters.locations?.[0]?.name);
  const openLocationSelector = () =>
    navigation.navigate('Flow__Selectors/ItemSelector', {
      redirectToSearchFilter: true,
      searchable: true,
      multiple: true,
      dataType: 'doctorSearch_locations',
    });
  const openSearch = () => {
    logPress('Home_SearchButton');
    navigation.navigate(DirectoryScreenNames.DoctorSearch);
  };

  return (
    <View style={styles.block}>
      <Row>
        <Text role="heading" aria-level={1} xClass="Title1">
          {Language.get('txt495')}
        </Text>
        <Touchable onPress={openLocationSelector} style={styles.locationButton}>
          <Pin aria-hidden width={18} height={18} color={locationName ? selectedColor : gray400} style={styles.icon} />
          <Text xClass={['Button3', 'flexShrink']} numberOfLines={1} allowFontScaling={false}>
            {locationName || Language.get('txt496')}
          </Text>
        </Touchable>
      </Row>
      <Touchable onPress={openSearch} style={styles.searchButton}>
        <SearchIcon color={primary} style={styles.icon} />
        <Text xClass={['Body2', 'gray400', 'flexShrink']} numberOfLines={1}>
          {Language.get('txt497')}
        </Text>
      </Touchable>
    </View>
  );
}

const outlineStyle = { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderColor: gray100 } as const;

const styles = StyleSheet.create({
  block: { gap: 10, paddingVertical: 16, paddingHorizontal: 20 },
  locationButton: {
    ...outlineStyle,
    height: 24,
    minWidth: 111,
    maxWidth: '37.5%',
    paddingLeft: 4,
    paddingRight: 6,
    borderRadius: 12,
  },
  searchButton: { ...outlineStyle, minHeight: 48, gap: 10, paddingHorizontal: 20, borderRadius: 24 },
  icon: { flexShrink: 0 },
});
