import type { FeatureApiResponse, GrowthBook } from '@growthbook/growthbook-react';

import { settings } from '@/core/config';
import { readAs } from '@/core/replies/readAs';
import { anything, optional, recordOf, tableOf } from '@/core/replies/shapes';
import { path } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';

const definitions = recordOf({ features: tableOf(anything), savedGroups: optional(tableOf(anything)) });

/** Brings the service's present definitions into the client. Without an answer it keeps the former. */
export async function loadFlags(client: GrowthBook): Promise<void> {
  const address = settings.flagsURL + path`api/features/${settings.flagsKey}`;
  const { features, savedGroups } = await _get(address).then(readAs(definitions));
  await client.setPayload({ features, savedGroups } as FeatureApiResponse);
}
