import { useEffect, useEffectEvent, useState } from 'react';

import { settings } from '@/core/config';
import { withQuery } from '@/core/requests/path';
import { type Infer, objectOf, oneOf, optional, text } from '@/core/schemas/schema';
import { WebPage } from '@/platform/web/WebPage';

/** Parses the message that the captcha page sends as soon as the captcha can be shown. */
const parseReadyMessage = objectOf({ kind: oneOf('ready') });

/** Parses the message that the captcha page sends when the captcha was solved, was cancelled or has failed. */
const parseOutcome = objectOf({ kind: oneOf('token', 'cancel', 'expired', 'error'), token: optional(text) });

export type CaptchaOutcome = Infer<typeof parseOutcome>;

/**
 * The maximum time in milliseconds that the page can stay in each of these statuses. After this time, the patient sees
 * an error.
 *
 * `loading` has a long timeout, because a patient with a slow connection couldn't sign in otherwise. `loaded` has a
 * short timeout, because a working page sends the "ready" message almost immediately. If the web view has loaded an
 * error page instead, there is no such message.
 */
const timeouts = { loading: 60_000, loaded: 1000 };

type Props = {
  /** The public key for the captcha service. The default is the public key in the app's settings. */
  siteKey?: string;
  onOutcome: (outcome: CaptchaOutcome) => void;
};

/** The web page with the captcha. The captcha starts automatically when the page has loaded. */
export function CaptchaPage({ siteKey, onOutcome }: Props) {
  const [status, setStatus] = useState<'loading' | 'loaded' | 'ready'>('loading');
  const url = withQuery(settings.captchaURL, { sitekey: siteKey || settings.captchaKey });

  const handleMessage = (message: unknown) => {
    if (parseReadyMessage(message)) setStatus('ready');
    const outcome = parseOutcome(message);
    if (outcome) onOutcome(outcome);
  };
  // If the "ready" message has arrived before the page has finished loading, the status stays `ready`.
  const handleLoad = () => setStatus((currentStatus) => (currentStatus === 'ready' ? 'ready' : 'loaded'));
  const reportError = () => onOutcome({ kind: 'error' });

  const handleTimeout = useEffectEvent(reportError);
  useEffect(() => {
    if (status === 'ready') return;
    const timer = setTimeout(() => handleTimeout(), timeouts[status]);
    return () => clearTimeout(timer);
  }, [status]);

  return (
    <WebPage
      title="Captcha"
      url={url}
      onMessage={handleMessage}
      onLoad={handleLoad}
      onError={reportError}
      style={{ opacity: status === 'ready' ? 1 : 0 }}
    />
  );
}
