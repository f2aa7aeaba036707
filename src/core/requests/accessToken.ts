/** The fields in the middle part of a JSON Web Token. `exp` is the expiry time in seconds. */
type TokenClaims = { exp?: number; accountid?: string };

/**
 * Reads the account id and expiry time from an access token or a whole Authorization header. `finAuth` is the type of
 * the header's credential, such as "Access". The signature isn't checked, because only the server can do that.
 */
export function extractAccountJWT(tokenOrHeader = '') {
  const words = tokenOrHeader.split(' ');
  const isHeader = words.length === 2;
  const [finAuth = '', token = ''] = isHeader ? words : ['', words[0]];
  const { exp = 0, accountid = '' } = parseClaims(token);
  return { tokenExpiry: exp, accountId: accountid, finAuth };
}

/** Parses the middle part of a JSON Web Token. Returns an empty object if the token is invalid. */
function parseClaims(token: string): TokenClaims {
  const tokenParts = token.split('.');
  if (tokenParts.length !== 3 || !tokenParts[1]) return {};
  try {
    const claims: unknown = JSON.parse(atob(convertBase64UrlToBase64(tokenParts[1])));
    return claims && typeof claims === 'object' ? claims : {};
  } catch {
    return {};
  }
}

function convertBase64UrlToBase64(base64Url: string): string {
  const base64 = base64Url.replaceAll('-', '+').replaceAll('_', '/');
  // Base64 needs a multiple of 4 characters, so add the "=" characters that a token omits.
  const paddedLength = Math.ceil(base64Url.length / 4) * 4;
  return base64.padEnd(paddedLength, '=');
}
