/*
 * Shows two modal notices with fixed texts: one about a request that ran out of time, the other
 * confirming a notification. Both pass their content to `Notice`, which lays it out in a panel and
 * closes it through navigation. Neither reads route parameters or booking data.
 */
import { useNavigation } from '@react-navigation/native';
import ClockOff from '@tabler/icons/outline/clock-x.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';

/**
 * The icon goes in as `children`, which `Notice` puts above the title. It is decorative, so
 * `aria-hidden` keeps it away from screen readers.
 */
export const OnDemandWillBeCancelledModal = () => (
  <Notice
    title="Consultation Update"
    text={
      'It appears that your doctor was unable to respond to your request within the expected time frame.\n\n' +
      'We value your health and are investigating the situation. Rest assured, your payment has been automatically refunded.'
    }
    buttonTitle="Got it"
  >
    <View aria-hidden style={styles.iconCircle}>
      <ClockOff width={52} height={52} color="#969da1" strokeWidth={1.5} />
    </View>
  </Notice>
);

export const OnDemandNotifyMeModal = () => (
  <Notice
    title="We're on it!"
    text="You'll be notified when a doctor becomes available for this selected specialty for the next hour."
    buttonTitle="Okay"
  />
);

type NoticeProps = { title: string; text: string; buttonTitle: string; children?: ReactNode };

/**
 * `goBack` returns to whichever screen opened the modal, so the notice needs no target. A second
 * call could leave that screen too, which is why `onlyOnce` matters on the button.
 */
function Notice({ title, text, buttonTitle, children }: NoticeProps) {
  const navigation = useNavigation();
  return (
    <ModalWrapper>
      <ModalPanel>
        <View style={styles.content}>
          {children}
          <Text role="heading" xClass={['Title1', 'textCenter']}>
            {title}
          </Text>
          <Text xClass={['Paragraph1', 'textCenter']}>{text}</Text>
          <Button xClass="btn004Blue" title={buttonTitle} onlyOnce onPress={() => navigation.goBack()} />
        </View>
      </ModalPanel>
    </ModalWrapper>
  );
}

/**
 * The radius of 50 is half of 100, which makes `iconCircle` round.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 16 },
  iconCircle: {
    width: 100,
    height: 100,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 50,
    backgroundColor: 'rgba(165,165,165,0.1)',
  },
});
