import { CommonActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FlashList } from '@/components/layout/FlashList';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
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
type QuestionsParams = Props['route']['params'];

function useQuestions({ data: givenQuestions, usertag }: QuestionsParams) {
  const query = useQuery(() => findDoctor(usertag), [usertag], { enabled: !givenQuestions });
  const { value: doctor, isLoaded } = query;
  const isDoctorMissing = isLoaded && !doctor;
  useOnBecomingTrue(isDoctorMissing, () => showError('Sorry, there has been an error for your request'));
  return { ...query, questions: givenQuestions ?? doctor?.faqs ?? [] };
}

const renderQuestion = ({ item: question }: { item: Question }) => (
  <View style={styles.question}>
    <FAQItem {...question} />
  </View>
);

export function FAQItemsScreen({ route: { params } }: Props) {
  const { questions, isBusy, hasFailed, refresh } = useQuestions(params);
  const errorNote = hasFailed ? <LoadingOrError contentName="The questions" hasFailed onRetry={refresh} /> : null;
  return (
    <PlainScreen disableScroll ready={!isBusy} title={Language.get('txt924')}>
      <FlashList
        data={questions}
        ListEmptyComponent={errorNote}
        renderItem={renderQuestion}
        ListHeaderComponent={TopBarBuffer}
        ListFooterComponent={<InquiryNotes chatData={params.chatData} />}
      />
    </PlainScreen>
  );
}

function InquiryNotes({ chatData }: Pick<QuestionsParams, 'chatData'>) {
  const navigation = useNavigation();
  const chatRouteName = chatData?.requestToken ? 'Flow__Chat/RequestChatScreen' : 'Flow__Chat/ChatScreen';
  const openChat = () =>
    navigation.dispatch(CommonActions.navigate(chatRouteName, chatData, { merge: true, pop: true }));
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
          <Button xClass="btn004Unselected" title={Language.get('txt651')} onPress={openChat} />
        </InquiryNote>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { paddingHorizontal: 20, paddingTop: 20 },
  notes: { paddingHorizontal: 20, paddingBottom: 30 },
});
