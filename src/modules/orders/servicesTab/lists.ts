import { dateWithTimeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { DirectoryScreenNames } from '@/core/screenNames';
import { searchFor } from '@/core/text';
import { getVXGridItemURI } from '@/modules/directory/pages/gridRows';
import type { ReferenceItem } from '@/modules/directory/types';

import { type ByPartner, partnerCodeMapper } from '../partners/constants';
import type { OrderRecord } from '../replies';
import { partnerCodeToScreenMapper } from './constants';
import { ServiceTilesData_1, ServiceTilesData_2 } from './tiles';
import { subtitleLang, titleLang } from './tileTexts';

/** The fixed tiles, with one for each of the directory's services between them. */
export const getFinalServicesList = (services: ReferenceItem[] = []) => [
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

/** The route of an order's details. */
export function getOrderFinalScreen({ partnercode = '' }: { partnercode?: string }) {
  return partnerCodeToScreenMapper[partnerCodeMapper[partnercode] ?? partnercode] ?? 'Pharmacy/OrderScreen';
}

/** Words that nobody sees, by which a partner's orders are found too. */
const hiddenWords: ByPartner<string> = {
  vxhomeservicelabs: 'amplifycovidpcrtesthomeservicelabtest',
  variro: 'hpvuvuzizizlabtest',
};

function getExtraSearchTerms(order: Partial<OrderRecord>): string {
  const { partnercode = '', ordertype, orderid, orderrefno, timeOfAppointment, timeslotdesc } = order;
  const time = toPhil(timeOfAppointment, dateWithTimeFormat);
  return [partnercode, ordertype, orderid, orderrefno, time, timeslotdesc, hiddenWords[partnercode]].join('');
}

/** Tells whether an order fits what was typed. */
export function filterFuncServices(query?: string) {
  const fits = searchFor(query);
  return (order: Partial<OrderRecord>): boolean => {
    const { firstname, lastname, address, ordertype = '', partnercode = '', daterequested } = order;
    const place = [address?.buildingname, address?.city, address?.roomnumber, address?.street];
    const date = toPhil(daterequested, dateWithTimeFormat).replace(/[, ]+/g, '|');
    const kind = [titleLang[ordertype], subtitleLang[partnercode]];
    return fits([firstname, lastname, ...place, ...kind, date, getExtraSearchTerms(order)].join(''));
  };
}
