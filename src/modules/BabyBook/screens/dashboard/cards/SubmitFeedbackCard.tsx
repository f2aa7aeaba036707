import { useNavigation } from '@react-navigation/native';
import LetterPicture from 'fluentui-emoji/icons/flat/love-letter.svg';

import { ScreenNames } from '../../../routeNames';
import { RowCard } from './parts';

const colors = { background: '#DDEEFC', text: '#003D67' };

export function SubmitFeedbackCard() {
  const navigation = useNavigation();
  const openFeedbackForm = () => navigation.navigate(ScreenNames.profileFeedbackForm, { source: 'dashboard' });
  return <RowCard picture={LetterPicture} title="Submit Feedback" colors={colors} onPress={openFeedbackForm} />;
}
