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
import type { DirectoryDoctor, PreparedHit } from '@/modules/directory/types';
import { useOpenBooking } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { type BannerID, colorsOf } from '../constants';

const nameOf = ({ name, firstname, middlename, lastname, provider, hideSalutation }: DirectoryDoctor) =>
  name || `${provider || hideSalutation ? '' : 'Dr. '}${namesCombinerArgs(firstname, middlename, lastname)}`;

type Props = { doctorItem: PreparedHit; bannerID?: BannerID };

export const DoctorCampaignRenderItem = memo(function DoctorCampaignRenderItem({ doctorItem, bannerID }: Props) {
  const { _source: doctor, _setup } = doctorItem;
  const navigation = useNavigation();
  const [openBooking, isOpening] = useOpenBooking();
  const _referrer = bannerID && `VEZOD_${bannerID}`;
  const quote = doctor.vxBanners?.find(({ bannerId }) => bannerId === bannerID)?.quote;
  const specialty = doctor.professional?.mainspecialty;
  const years = _setup.yearsOfExperience > 0 ? ` • ${withNonBreakingSpaces(`${_setup.yearsOfExperience} years`)}` : '';
  const accent = colorsOf(bannerID).themeColor;
  const mark = <Quote width={18} height={18} color={`${accent}80`} />;
  const quoted = { borderWidth: 1, borderColor: `${accent}40`, boxShadow: `0 1px 10px ${accent}33` };

  return (
    <ShadowPanel role="group" aria-label={nameOf(doctor)} style={[styles.card, !!quote && quoted]}>
      {!!quote && (
        <View style={styles.quote}>
          <View aria-hidden style={styles.opening}>
            {mark}
          </View>
          <Text xClass={['_bodyRegular', 'italic', 'flex']}>{quote}</Text>
          <View aria-hidden style={styles.closing}>
            {mark}
          </View>
        </View>
      )}
      <View style={styles.doctor}>
        <DoctorAvatar size="large" avatar_url={doctor.image} gender={doctor.gender} />
        <View style={styles.words}>
          <Text xClass="_subheadBold">{nameOf(doctor)}</Text>
          {!!specialty && <Text xClass="_bodyRegular">{`${specialty} ${years}`}</Text>}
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
  opening: { alignSelf: 'flex-start', transform: [{ rotate: '180deg' }] },
  closing: { alignSelf: 'flex-end' },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  words: { flex: 1, gap: 4 },
  buttons: { flexDirection: 'row' },
});
