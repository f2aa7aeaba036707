import { useNavigation } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { StackActions } from '@/core/navigation/StackActions';

import { CONSENT_LINKS } from '../../constants';
import { ScreenNames } from '../../routeNames';

const policies = {
  terms: { linkText: 'Terms & Conditions', title: 'Terms of Use', url: CONSENT_LINKS.VX__Terms },
  privacy: { linkText: 'Privacy Policy', title: 'Privacy', url: CONSENT_LINKS.VX__Privacy },
};

/** The label of a checkbox with which the patient accepts a policy. The policy's name is a link to its web page. */
export function PolicyText({ policy }: { policy: keyof typeof policies }) {
  const navigation = useNavigation();
  const { linkText, title, url } = policies[policy];
  const openPolicy = () =>
    navigation.dispatch(StackActions.push('Flow__Viewers/Webview', { backTo: ScreenNames.Register, title, url }));
  return (
    <>
      I have read, understood, and accepted the{' '}
      <Text role="link" xClass={['Hyperlink2', 'linkColor']} onPress={openPolicy}>
        {linkText}
      </Text>
    </>
  );
}
