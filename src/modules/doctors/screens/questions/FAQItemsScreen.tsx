import { CommonActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FlashList } from '@/components/layout/FlashList';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { showError } from '@/core/snackbar/showMessage';
import type { ScreenNames } from '@/modules/directory/routeNames';
import { findDoctor } from '@/modules/directory/service';
import type { Question } from '@/modules/directory/types';
import { Language } from '@/texts/Language';

import { FAQItem } from '../../components/FAQItem';
import { InquiryNote } from '../../components/InquiryNote';

type Props = ScreenProps<typeof ScreenNames.FAQItems>;
type Params = Props['route']['params'];

/** The given questions, or else the doctor's own once they have come. */
function useQuestions({ data, usertag }: Params) {
  const reading = useRead(() => findDoctor(usertag), [usertag], { enabled: !data });
  const { value: doctor, isLoaded } = reading;
  // After a failure the page says so.
  useOnBecomingTrue(isLoaded && !doctor, () => showError('Sorry, there has been an error for your request'));
  return { ...reading, questions: data ?? doctor?.faqs ?? [] };
}

const renderQuestion = ({ item }: { item: Question }) => (
  <View style={styles.question}>
    <FAQItem {...item} />
  </View>
);

export function FAQItemsScreen({ route: { params } }: Props) {
  const { questions, isBusy, hasFailed, refresh } = useQuestions(params);
  return (
    <PlainScreen disableScroll ready={!isBusy} title={Language.get('txt924')}>
      <FlashList
        data={questions}
        ListEmptyComponent={
          hasFailed ? <LoadingOrError contentName="The questions" hasFailed onRetry={refresh} /> : null
        }
        renderItem={renderQuestion}
        ListHeaderComponent={TopBarBuffer}
        ListFooterComponent={<Notes chatData={params.chatData} />}
      />
    </PlainScreen>
  );
}

function Notes({ chatData }: Pick<Params, 'chatData'>) {
  const navigation = useNavigation();
  const chat = chatData?.requestToken ? 'Flow__Chat/RequestChatScreen' : 'Flow__Chat/ChatScreen';
  return (
    <View style={styles.notes}>
      <InquiryNote
        isSelectable
        heading={Language.get('txt1197')}
        subheading={Language.get('txt1198')}
        onPress={() => navigation.navigate('FormScreen', { formType: 'HelpCenter' })}
      />
      {chatData && (
        <InquiryNote heading={Language.get('txt1195')} subheading={Language.get('txt1196')}>
          <Button
            xClass="btn004Unselected"
            title={Language.get('txt651')}
            onPress={() => navigation.dispatch(CommonActions.navigate(chat, chatData, { merge: true, pop: true }))}
          />
        </InquiryNote>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { paddingHorizontal: 20, paddingTop: 20 },
  notes: { paddingHorizontal: 20, paddingBottom: 30 },
});
