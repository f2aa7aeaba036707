import { useNavigation } from '@react-navigation/native';
import Letter from 'fluentui-emoji/icons/flat/love-letter.svg';

import { ScreenNames } from '../../../routeNames';
import { RowCard } from './parts';

const colors = { ground: '#DDEEFC', text: '#003D67' };

export function SubmitFeedbackCard() {
  const navigation = useNavigation();
  const open = () => navigation.navigate(ScreenNames.profileFeedbackForm, { source: 'dashboard' });
  return <RowCard picture={Letter} title="Submit Feedback" colors={colors} onPress={open} />;
}
