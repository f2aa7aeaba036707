import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { settings } from '@/core/config';
import { genericCopy } from '@/core/genericCopy';
import { useNavigationIfInScreen } from '@/core/hooks/useNavigationIfInScreen';
import { LinkingOpen } from '@/core/links';
import { useAppSelector } from '@/core/store/useAppSelector';

import {
  getMinimumVersionLabel,
  getSystemLabel,
  type PhoneSystem,
  shouldShowWarning,
  thisPhone,
} from './systemSupport';

type Props = {
  /** Shows only a short notice, which opens the full announcement. */
  compact?: boolean;
  /** Tells the patient that the app no longer works on this phone. */
  permanent?: boolean;
  phone?: PhoneSystem;
};

/**
 * Warns patients whose phone has an old system version. The app has stopped supporting this version, or will stop soon.
 */
export function SupportWarning({ compact = true, permanent = false, phone = thisPhone }: Props) {
  if (!shouldShowWarning(phone)) return null;
  if (permanent) return <SupportEnded phone={phone} />;
  return compact ? <Notice phone={phone} /> : <Announcement phone={phone} />;
}

function Notice({ phone }: { phone: PhoneSystem }) {
  const navigation = useNavigationIfInScreen();
  return (
    <Touchable style={[styles.box, styles.row]} onPress={() => navigation?.navigate('WarningScreen')}>
      <Icon name="triangle" color={Theme.Colors.brand.error} />
      <View style={styles.texts}>
        <Text xClass="bold">Important announcement. Please read.</Text>
        <Text xClass="Body3">For {getSystemLabel(phone)} users, tap here to read.</Text>
      </View>
    </Touchable>
  );
}

function Announcement({ phone }: { phone: PhoneSystem }) {
  return (
    <View style={styles.box}>
      <Greeting />
      <Text>
        This device's current platform and version is <Text xClass="bold">{getSystemLabel(phone)}.</Text>
      </Text>
      <Text>
        Unfortunately, we have to increase the minimum supported version to{' '}
        <Text xClass="bold">{getMinimumVersionLabel(phone)}</Text>.
      </Text>
      <Text>
        This means we have to drop support for this version of the platform, and as a result the app may no longer
        function properly, and it will be behind future features and fixes.
      </Text>
      <Text>
        The next major version of the Tessaline app will implement the changes, and it is expected to be released on{' '}
        <Text xClass="bold">September 29, 2025</Text>.
      </Text>
    </View>
  );
}

function SupportEnded({ phone }: { phone: PhoneSystem }) {
  return (
    <View style={styles.box}>
      <Greeting />
      <Text>
        This device is currently on <Text xClass="bold">{getSystemLabel(phone)}</Text>, and unfortunately, it is no
        longer supported.
      </Text>
      <Text>
        The minimum version that the app supports is <Text xClass="bold">{getMinimumVersionLabel(phone)}</Text>. Please
        update to this version to continue using the app.
      </Text>
      <Text>
        You may continue using some of our services through the{' '}
        <Text xClass={['bold', 'linkColor']} role="link" onPress={openPortal}>
          Tessaline Portal ({portalURL.replace(/^https?:\/\//, '')}).
        </Text>
      </Text>
    </View>
  );
}

function Greeting() {
  const firstName = useAppSelector((state) => state.Account.details.firstname);
  return <Text>Hello, {firstName || 'beloved user'}!</Text>;
}

const portalURL = `${settings.publicSiteURL}portal`;

const openPortal = () => genericCopy(portalURL, { componentDidShow: () => LinkingOpen({ url: portalURL }) });

const styles = StyleSheet.create({
  box: {
    gap: Theme.Spacing.MEDIUM,
    padding: Theme.Spacing.BASE,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.error,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flexShrink: 1 },
});
