import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';

import type { Logo } from '@/modules/orders/partners/logos';

type Partner = {
  partnerName: string;
  partnerImage: Logo;
  /** The keys are the branch codes. */
  branches: Partial<Record<string, { branchName: string }>>;
};

/** The partners where patients earn loyalty points. The keys are the partner codes. */
const ConnectedCarePartners: Partial<Record<string, Partner>> = {
  partner1: {
    partnerName: 'Test Partner',
    partnerImage: Hospital,
    branches: { branch1: { branchName: 'Sample Branch' } },
  },
  fullerton: {
    partnerName: 'Fullerton Health',
    partnerImage: Stethoscope,
    branches: { fton1: { branchName: 'Fullerton' } },
  },
  exact: {
    partnerName: 'Exact Check Diagnostic Center',
    partnerImage: Microscope,
    branches: { banawe: { branchName: 'Banawe' }, libis: { branchName: 'Libis' } },
  },
};

export function getConnectedCarePartnerDetails(partnercode = '', branchcode = '') {
  const partner = ConnectedCarePartners[partnercode];
  const branch = partner?.branches[branchcode];
  return {
    partnerImage: partner?.partnerImage ?? Hospital,
    partnerName: partner?.partnerName ?? 'Partner',
    branchName: branch?.branchName ?? 'Branch',
    branchcode,
    partnercode,
  };
}
