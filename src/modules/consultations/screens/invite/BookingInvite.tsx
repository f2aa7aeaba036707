import Link from '@tabler/icons/outline/link-off.svg';
import Envelope from '@tabler/icons/outline/mail-opened.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import type { ScreenNames } from '../../routeNames';
import { ConsultationSummaryCard } from '../../summary/ConsultationSummaryCard';
import { useInvite } from './useInvite';

export function BookingInvite({ route: { params } }: ScreenProps<typeof ScreenNames.BookingInvite>) {
  const { isReady, hasFailed, refresh, offer, onProceedToBook, isProceeding, bookAnew, ignoring } = useInvite(params);
  return (
    <PlainScreen ready={isReady}>
      {offer ? (
        <View style={styles.page}>
          {hasFailed && <LoadErrorLine contentName="The latest about this invitation" onRetry={refresh} />}
          <Text role="heading">{Language.get('txt1405', { strings: [offer.doctorData?.displayname] })}</Text>
          <ConsultationSummaryCard {...offer} title="Appointment Details" showFooterButtons={false} />
          <View style={styles.buttons}>
            <Button
              xClass="btn004Blue"
              title={Language.get('txt1406')}
              isLoading={isProceeding}
              onPress={onProceedToBook}
            />
            {ignoring && (
              <Button
                xClass="btn004Unselected"
                title={ignoring.isIgnored ? 'Reconsider Invitation' : 'Ignore Invitation'}
                isLoading={ignoring.isToggling}
                onPress={ignoring.toggleIgnored}
              />
            )}
          </View>
        </View>
      ) : hasFailed ? (
        <LoadingOrError contentName="This invitation" hasFailed onRetry={refresh} />
      ) : (
        <View style={[styles.page, styles.centred]}>
          <LineIllustration drawing={Envelope} badge={Link} size={180} />
          <Text role="heading" xClass={['Title1', 'textCenter']}>
            {Language.get('txt1407')}
          </Text>
          <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt1408')}</Text>
          {bookAnew && <Button xClass="btn004Blue" title={Language.get('txt1409')} onPress={bookAnew} />}
        </View>
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 20, padding: 20 },
  centred: { alignItems: 'center', justifyContent: 'center', paddingBottom: 80 },
  buttons: { gap: 12 },
});
