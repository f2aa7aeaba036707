import { useEffect, useMemo, useState } from 'react';

import { instantNow } from '@/core/clock';
import { useRepeating } from '@/core/dataProvider/useRepeating';
import { useEvery } from '@/core/hooks/timers';
import { EMPTY_VALUES } from '@/core/values';

import type { PartnerRecord } from '../partners/replies';
import { getPartnerData } from '../partners/service';
import { useFetchPartnerData } from '../partners/useFetchPartnerData';
import { getFinalPharmacyObject, isWithinSDDCutoff } from '../pharmacyRules';
import type { DeliveryHoursValue } from './DeliveryHours';

const minute = 60_000;

const capitalRegion = { region: 'National Capital Region (NCR)' };

export function useDeliveryHours(): DeliveryHoursValue {
  const { partners, load } = useFetchPartnerData();
  useEffect(() => load(true), [load]);

  // Insurers' names, branches and hours on many screens come with the partners.
  const isMissing = !partners.length;
  const repeating = useRepeating();
  useEffect(() => {
    if (!isMissing) return;
    repeating.start(() => getPartnerData({}, true));
    return repeating.stop;
  }, [isMissing, repeating]);

  const pharmacy = useMemo(
    () => (partners.length ? getFinalPharmacyObject(partners, capitalRegion) : undefined),
    [partners],
  );
  const [now, setNow] = useState(instantNow);
  useEvery(minute, () => setNow(instantNow()));
  const isSameDay = isWithinSDDCutoff(sameDayHours(pharmacy), now);

  const callbacks = useMemo(() => {
    const func__CreateData = (then?: () => void) => {
      setNow(instantNow());
      then?.();
    };
    return {
      func__CreateData,
      func__Refresh: () => func__CreateData(load),
      func__DestroyInterval: EMPTY_VALUES.emptyFunction,
      func__StopAll: EMPTY_VALUES.emptyFunction,
    };
  }, [load]);

  return useMemo(
    () => ({
      ready: pharmacy !== undefined,
      data: { pharmacyObject: pharmacy, partnercode: pharmacy?.partnercode ?? '', isSameDay },
      ...callbacks,
    }),
    [pharmacy, isSameDay, callbacks],
  );
}

const sameDayHours = (pharmacy: PartnerRecord | undefined) =>
  pharmacy?.service_hours?.find(
    ({ promo_type, service_type }) => promo_type === 'sameday' && service_type === 'delivery',
  )?.hours;
