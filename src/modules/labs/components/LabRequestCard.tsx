/*
 * Shows a lab request as a compact file card with a remove button.
 */
import type { ReactNode } from 'react';

import { FileCardV3 } from '@/modules/files/card/FileCardV3';

import type { LabRequest } from '../labRequests';
import { RemovableCard } from './parts';

type Props = { labRequest: LabRequest; onRemove: () => void; children?: ReactNode };

/**
 * The fixed props follow the spread, so fields of the same name in `labRequest` can't override
 * them.
 */
export const LabRequestCard = ({ labRequest, onRemove, children }: Props) => (
  <RemovableCard contentName="lab request" onRemove={onRemove}>
    <FileCardV3 {...labRequest} compact viewDisabled hideCoupons shouldAlwaysUpdate showButtons={false}>
      {children}
    </FileCardV3>
  </RemovableCard>
);
