import type { FeatureApiResponse, GrowthBook } from '@growthbook/growthbook-react';

import { settings } from '@/core/config';
import { path } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { anything, dictionaryOf, objectOf, optional } from '@/core/schemas/schema';

const flagsResponseSchema = objectOf({
  features: dictionaryOf(anything),
  savedGroups: optional(dictionaryOf(anything)),
});

/**
 * Fetches the flag definitions and passes them to the client. If the request fails, the client keeps the previous
 * definitions.
 */
export async function loadFlags(client: GrowthBook): Promise<void> {
  const url = settings.flagsURL + path`api/features/${settings.flagsKey}`;
  const { features, savedGroups } = await _get(url).then(parseAs(flagsResponseSchema));
  await client.setPayload({ features, savedGroups } as FeatureApiResponse);
}
