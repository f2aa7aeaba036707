import { dateWithTimeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { DirectoryScreenNames } from '@/core/screenNames';
import { createTextFilter } from '@/core/text';
import { getVXGridItemURI } from '@/modules/directory/pages/gridRows';
import type { ReferenceItem } from '@/modules/directory/types';

import { type ByPartner, partnerCodeMapper } from '../partners/constants';
import type { OrderRecord } from '../schemas';
import { partnerCodeToScreenMapper } from './constants';
import { ServiceTilesData_1, ServiceTilesData_2 } from './tiles';
import { subtitleLang, titleLang } from './tileTexts';

/** `services` are the medical services from the doctor directory. */
export const getFinalServicesList = (services: ReferenceItem[] = []) => [
  // The pharmacy's tile is a function, because the tile depends on a feature flag.
  ...ServiceTilesData_1.map((tile) => (typeof tile === 'function' ? tile() : tile)),
  ...services.map((service) => ({
    ...service,
    label: service.name,
    screen: DirectoryScreenNames.SearchResults,
    source: getVXGridItemURI(service),
    disabled: false,
  })),
  ...ServiceTilesData_2,
];

/** Returns the screen with the order's details. */
export function getOrderFinalScreen({ partnercode = '' }: { partnercode?: string }) {
  const partnerKey = partnerCodeMapper[partnercode] ?? partnercode;
  return partnerCodeToScreenMapper[partnerKey] ?? 'Pharmacy/OrderScreen';
}

/** Additional words by which the search finds the orders of a partner. The order card doesn't show them. */
const hiddenSearchTerms: ByPartner<string> = {
  vxhomeservicelabs: 'amplifycovidpcrtesthomeservicelabtest',
  variro: 'hpvuvuzizizlabtest',
};

function getExtraSearchTerms(order: Partial<OrderRecord>) {
  const { partnercode = '', ordertype, orderid, orderrefno, timeOfAppointment, timeslotdesc } = order;
  const appointmentTime = toPhil(timeOfAppointment, dateWithTimeFormat);
  return [partnercode, ordertype, orderid, orderrefno, appointmentTime, timeslotdesc, hiddenSearchTerms[partnercode]];
}

/** Creates the filter for the search field in the lists of ongoing and past orders. */
export function filterFuncServices(query?: string) {
  const matchesQuery = createTextFilter(query);
  return (order: Partial<OrderRecord>): boolean => {
    const { firstname, lastname, address, ordertype = '', partnercode = '', daterequested } = order;
    const orderDate = toPhil(daterequested, dateWithTimeFormat);
    // "Apr 3, 2031" becomes "Apr|3|2031", so a search term can match one part of the date, but not several together.
    const separatedDateParts = orderDate.replace(/[, ]+/g, '|');
    const searchableFields = [
      firstname,
      lastname,
      address?.buildingname,
      address?.city,
      address?.roomnumber,
      address?.street,
      titleLang[ordertype],
      subtitleLang[partnercode],
      separatedDateParts,
      ...getExtraSearchTerms(order),
    ];
    // Join the fields without spaces, so that the query "anacruz" finds the orders of Ana Cruz.
    const searchableText = searchableFields.join('');
    return matchesQuery(searchableText);
  };
}
