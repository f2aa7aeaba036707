import type { ReactNode } from 'react';

import { FileCardV3 } from '@/modules/files/card/FileCardV3';

import type { LabRequestRecord } from '../labRequests';
import { Removable } from './parts';

type Props = { request: LabRequestRecord; onRemove: () => void; children?: ReactNode };

/** A doctor's request that is part of the booking. */
export const LabRequestCard = ({ request, onRemove, children }: Props) => (
  <Removable what="lab request" onRemove={onRemove}>
    <FileCardV3 {...request} compact viewDisabled hideCoupons shouldAlwaysUpdate showButtons={false}>
      {children}
    </FileCardV3>
  </Removable>
);
