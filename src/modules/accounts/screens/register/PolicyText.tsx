import { useNavigation } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { StackActions } from '@/core/navigation/StackActions';

import { CONSENT_LINKS } from '../../constants';
import { ScreenNames } from '../../routeNames';

const policies = {
  terms: { words: 'Terms & Conditions', title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms },
  privacy: { words: 'Privacy Policy', title: 'Privacy', url: CONSENT_LINKS.VX__Privacy },
};

/** What somebody agrees to with a tick. A press on the policy's name opens it. */
export function PolicyText({ of }: { of: keyof typeof policies }) {
  const navigation = useNavigation();
  const { words, ...page } = policies[of];
  const open = () =>
    navigation.dispatch(StackActions.push('Flow__Viewers/Webview', { backTo: ScreenNames.Register, ...page }));
  return (
    <>
      I have read, understood, and accepted the{' '}
      <Text role="link" xClass={['Hyperlink2', 'linkColor']} onPress={open}>
        {words}
      </Text>
    </>
  );
}
