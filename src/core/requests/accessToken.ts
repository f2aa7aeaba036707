type Claims = { exp?: number; accountid?: string };

/** What the account's access token says of itself. Only the server can judge whether it is genuine. */
export function extractAccountJWT(value = '') {
  const words = value.split(' ');
  const [finAuth, token] = words.length === 2 ? [words[0] ?? '', words[1]] : ['', words[0]];
  const { exp = 0, accountid = '' } = readClaims(token ?? '');
  return { tokenExpiry: exp, accountId: accountid, finAuth };
}

function readClaims(token: string): Claims {
  const parts = token.split('.');
  if (parts.length !== 3 || !parts[1]) return {};
  try {
    const claims: unknown = JSON.parse(atob(base64UrlToBase64(parts[1])));
    return claims && typeof claims === 'object' ? claims : {};
  } catch {
    return {};
  }
}

const base64UrlToBase64 = (text: string) =>
  text
    .replaceAll('-', '+')
    .replaceAll('_', '/')
    .padEnd(Math.ceil(text.length / 4) * 4, '=');
