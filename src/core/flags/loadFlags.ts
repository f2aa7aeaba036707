import type { FeatureApiResponse, GrowthBook } from '@growthbook/growthbook-react';

import { settings } from '@/core/config';
import { path } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { anything, dictionaryOf, objectOf, optional } from '@/core/schemas/schema';

const definitions = objectOf({ features: dictionaryOf(anything), savedGroups: optional(dictionaryOf(anything)) });

/** Brings the service's present definitions into the client. Without an answer it keeps the former. */
export async function loadFlags(client: GrowthBook): Promise<void> {
  const address = settings.flagsURL + path`api/features/${settings.flagsKey}`;
  const { features, savedGroups } = await _get(address).then(parseAs(definitions));
  await client.setPayload({ features, savedGroups } as FeatureApiResponse);
}
