import { useEffect, useEffectEvent, useState } from 'react';

import { settings } from '@/core/config';
import { withQuery } from '@/core/requests/path';
import { type Infer, objectOf, oneOf, optional, text } from '@/core/schemas/schema';
import { WebPage } from '@/platform/web/WebPage';

const outcome = objectOf({ kind: oneOf('token', 'cancel', 'expired', 'error'), token: optional(text) });
const sign = objectOf({ kind: oneOf('ready') });

export type CaptchaOutcome = Infer<typeof outcome>;

/**
 * So long the page may take to load, which nobody with a slow line could sign in without, and then to give its first
 * sign: an error page gives none.
 */
const patience = { loading: 60_000, loaded: 1000 };

type Props = {
  /** The app's usual key without one. */
  siteKey?: string;
  onOutcome: (outcome: CaptchaOutcome) => void;
};

/** The challenge that tells people from machines. It starts as soon as its page has loaded. */
export function CaptchaPage({ siteKey, onOutcome }: Props) {
  const [state, setState] = useState<'loading' | 'loaded' | 'ready'>('loading');

  const take = (message: unknown) => {
    if (sign(message)) setState('ready');
    const told = outcome(message);
    if (told) onOutcome(told);
  };
  const fail = useEffectEvent(() => onOutcome({ kind: 'error' }));
  useEffect(() => {
    if (state === 'ready') return;
    const timer = setTimeout(() => fail(), patience[state]);
    return () => clearTimeout(timer);
  }, [state]);

  return (
    <WebPage
      title="Captcha"
      address={withQuery(settings.captchaURL, { sitekey: siteKey || settings.captchaKey })}
      onMessage={take}
      onLoad={() => setState((present) => (present === 'ready' ? present : 'loaded'))}
      onError={() => onOutcome({ kind: 'error' })}
      style={{ opacity: state === 'ready' ? 1 : 0 }}
    />
  );
}
