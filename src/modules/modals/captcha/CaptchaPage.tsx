import { settings } from '@/core/config';
import { withQuery } from '@/core/requests/path';
import { oneOf, optional, recordOf, type Shaped, text } from '@/core/requests/shapes';
import { WebPage } from '@/platform/WebPage';

const outcome = recordOf({ kind: oneOf('token', 'cancel', 'expired', 'error'), token: optional(text) });

export type CaptchaOutcome = Shaped<typeof outcome>;

type Props = {
  /** The app's usual key without one. */
  siteKey?: string;
  onOutcome: (outcome: CaptchaOutcome) => void;
};

/** The challenge that tells people from machines. It starts as soon as its page has loaded. */
export function CaptchaPage({ siteKey, onOutcome }: Props) {
  const take = (message: unknown) => {
    const told = outcome(message);
    if (told) onOutcome(told);
  };
  return (
    <WebPage
      title="Captcha"
      address={withQuery(settings.captchaURL, { sitekey: siteKey || settings.captchaKey })}
      onMessage={take}
      onError={() => onOutcome({ kind: 'error' })}
    />
  );
}
