import BrokenLink from '@tabler/icons/outline/link-off.svg';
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
  const { isReady, hasFailed, refresh, summary, ignoreButton, ...bookingActions } = useInvite(params);
  if (!summary) {
    return (
      <PlainScreen ready={isReady}>
        {hasFailed ? (
          <LoadingOrError contentName="This invitation" hasFailed onRetry={refresh} />
        ) : (
          <UnavailableInvite onBook={bookingActions.bookWithoutInvite} />
        )}
      </PlainScreen>
    );
  }
  return (
    <PlainScreen ready={isReady}>
      <View style={styles.page}>
        {hasFailed && <LoadErrorLine contentName="The latest about this invitation" onRetry={refresh} />}
        <Text role="heading">{Language.get('txt1405', { strings: [summary.doctorData?.displayname] })}</Text>
        <ConsultationSummaryCard {...summary} title="Appointment Details" showFooterButtons={false} />
        <View style={styles.buttons}>
          <Button
            xClass="btn004Blue"
            title={Language.get('txt1406')}
            isLoading={bookingActions.isProceeding}
            onPress={bookingActions.proceedToBook}
          />
          {ignoreButton && (
            <Button
              xClass="btn004Unselected"
              title={ignoreButton.isIgnored ? 'Reconsider Invitation' : 'Ignore Invitation'}
              isLoading={ignoreButton.isToggling}
              onPress={ignoreButton.toggleIgnored}
            />
          )}
        </View>
      </View>
    </PlainScreen>
  );
}

const UnavailableInvite = ({ onBook }: { onBook?: () => void }) => (
  <View style={[styles.page, styles.centered]}>
    <LineIllustration drawing={Envelope} badge={BrokenLink} size={180} />
    <Text role="heading" xClass={['Title1', 'textCenter']}>
      {Language.get('txt1407')}
    </Text>
    <Text xClass={['Paragraph1', 'textCenter']}>{Language.get('txt1408')}</Text>
    {onBook && <Button xClass="btn004Blue" title={Language.get('txt1409')} onPress={onBook} />}
  </View>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 20, padding: 20 },
  centered: { alignItems: 'center', justifyContent: 'center', paddingBottom: 80 },
  buttons: { gap: 12 },
});
