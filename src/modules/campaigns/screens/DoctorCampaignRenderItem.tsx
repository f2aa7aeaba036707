/*
 * Renders a doctor from the campaign list as a card with an optional quote and two buttons. The
 * search hit supplies the doctor and the years of experience, while the campaign id selects the
 * quote, the accent color and the referrer. Both buttons pass on the same doctor and referrer, one
 * to the profile screen and the other to the booking.
 */
import { useNavigation } from '@react-navigation/native';
import Quote from '@tabler/icons/filled/quote.svg';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { namesCombinerArgs, withNonBreakingSpaces } from '@/core/text';
import { ScreenNames } from '@/modules/directory/routeNames';
import type { DirectoryDoctor, DoctorSearchResult } from '@/modules/directory/types';
import { useOpenBooking } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { type BannerID, getCampaignColors } from '../constants';

/**
 * A ready-made `name` is returned as it is, without a salutation. Otherwise the name is put
 * together from its parts, with 'Dr. ' in front unless `provider` or `hideSalutation` is set.
 */
function getDoctorName({ name, firstname, middlename, lastname, provider, hideSalutation }: DirectoryDoctor): string {
  if (name) return name;
  const salutation = provider || hideSalutation ? '' : 'Dr. ';
  return salutation + namesCombinerArgs(firstname, middlename, lastname);
}

type Props = { doctorItem: DoctorSearchResult; bannerID?: BannerID };

/**
 * The list gets a new `renderItem` function whenever the screen renders, for example after the
 * header has been measured. `memo` skips the cards whose hit and campaign id are unchanged.
 */
export const DoctorCampaignRenderItem = memo(function DoctorCampaignRenderItem({ doctorItem, bannerID }: Props) {
  const { _source: doctor, _setup: cardDetails } = doctorItem;
  const navigation = useNavigation();
  const [openBooking, isOpening] = useOpenBooking();
  // For example 'VEZOD_25RW'. It stays undefined without a campaign, so no incomplete referrer is
  // passed on.
  const _referrer = bannerID && `VEZOD_${bannerID}`;
  const doctorName = getDoctorName(doctor);
  // A doctor can have entries for several campaigns, so the quote must come from the entry with
  // this id. If there is none, the card has neither a quote nor the colored border.
  const quote = doctor.vxBanners?.find(({ bannerId }) => bannerId === bannerID)?.quote;
  const specialty = doctor.professional?.mainspecialty;
  const { yearsOfExperience } = cardDetails;
  // The comparison is false for 0 and for undefined, so neither produces a text. Twelve years give
  // ' • 12 years'. The text is part of the specialty line and doesn't appear without a specialty.
  const experienceText = yearsOfExperience > 0 ? ` • ${withNonBreakingSpaces(`${yearsOfExperience} years`)}` : '';

  const { themeColor } = getCampaignColors(bannerID);
  // The two added digits are the alpha channel: '#FF508A' becomes '#FF508A80', about half opaque.
  // This works only while the theme colors have six hex digits. The same element serves as both
  // quote marks, and a style turns the opening one by 180 degrees.
  const quoteMark = <Quote width={18} height={18} color={`${themeColor}80`} />;
  // The alpha digits `40` and `33` stand for about 25% and 20% opacity.
  const quoteCardStyle = {
    borderWidth: 1,
    borderColor: `${themeColor}40`,
    boxShadow: `0 1px 10px ${themeColor}33`,
  };

  // The `!!` conversions matter for empty strings: `&&` would return the string itself, and React
  // Native doesn't allow strings outside a `Text`.
  return (
    <ShadowPanel role="group" aria-label={doctorName} style={[styles.card, !!quote && quoteCardStyle]}>
      {!!quote && (
        <View style={styles.quote}>
          <View aria-hidden style={styles.openingQuoteMark}>
            {quoteMark}
          </View>
          <Text xClass={['_bodyRegular', 'italic', 'flex']}>{quote}</Text>
          <View aria-hidden style={styles.closingQuoteMark}>
            {quoteMark}
          </View>
        </View>
      )}
      <View style={styles.doctor}>
        <DoctorAvatar size="large" avatar_url={doctor.image} gender={doctor.gender} />
        <View style={styles.doctorTexts}>
          <Text xClass="_subheadBold">{doctorName}</Text>
          {!!specialty && <Text xClass="_bodyRegular">{`${specialty} ${experienceText}`}</Text>}
        </View>
      </View>
      <View style={styles.buttons}>
        <Button
          xClass="btn005Left"
          title={Language.get('txt926')}
          onPress={() => navigation.navigate(ScreenNames.DoctorProfile, { data: doctor, _referrer })}
        />
        <Button
          xClass="btn005Right"
          title="Book Appointment"
          isLoading={isOpening}
          onPress={() => openBooking(doctor, { _referrer })}
        />
      </View>
    </ShadowPanel>
  );
});

const styles = StyleSheet.create({
  card: { borderRadius: 10 },
  quote: { flexDirection: 'row', gap: 8, paddingTop: 16, paddingHorizontal: 16 },
  openingQuoteMark: { alignSelf: 'flex-start', transform: [{ rotate: '180deg' }] },
  closingQuoteMark: { alignSelf: 'flex-end' },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  doctorTexts: { flex: 1, gap: 4 },
  buttons: { flexDirection: 'row' },
});
