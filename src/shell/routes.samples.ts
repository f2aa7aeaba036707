import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  Modal__MobileList: () => ({ mobileList: ['0917 555 0101', '(02) 8555 0102'] }),
};
