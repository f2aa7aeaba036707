import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { Note } from '@/components/widgets/notes/Note';
import { FileCardV3 } from '@/modules/files/card/FileCardV3';
import type { FileCardProps } from '@/modules/files/card/types';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { statusCodes } from '@/modules/orders/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';

import { getCancellationReasonFromStatus } from '../../blocks/OrderNumberStatus';
import type { PartnerLabDetails } from './useLabOrder';

export type LabDetailsProps = { details: PartnerLabDetails };

type FilesProps = LabDetailsProps & { title?: string; files: FileCardProps[] };

/** Shows lab requests or results of an order. */
export function Files({ details, title, files }: FilesProps) {
  const { order, tokenObject } = details;
  const currentScreenName = OrderScreenNames.LabOrderDetails;
  if (!files.length) return null;
  const canAccessRecord = !!tokenObject;
  // Accounts without access to the patient record get the files through the order.
  const defaultFileType = canAccessRecord ? undefined : CloudFilesTypes.orderfile;
  return (
    <View style={{ gap: 10 }}>
      {!!title && <Headings heading={title} />}
      {files.map((file) => (
        <FileCardV3
          key={file.uploadid}
          {...file}
          compact
          hideCoupons
          shouldAlwaysUpdate
          showButtons={false}
          source={currentScreenName}
          orderid={order.orderid}
          received={order.daterequested}
          cloudFileType={file.cloudFileType ?? defaultFileType}
        />
      ))}
    </View>
  );
}

export function ResultsOrCancellationReason({ details, reasonLabel }: LabDetailsProps & { reasonLabel: string }) {
  const { order, results, resultsQuery } = details;
  const cancellationReason = getCancellationReasonFromStatus(order);
  if (cancellationReason) return <Text xClass="Body1">{`${reasonLabel}: ${cancellationReason}`}</Text>;
  if (order.status !== statusCodes.FULFILLED) return null;
  return (
    <>
      <Note textString="NOTE: It is possible that not all results are ready and sent at the same time" />
      {resultsQuery.hasFailed && <LoadErrorLine contentName="Your latest results" onRetry={resultsQuery.refresh} />}
      <Files details={details} files={results} />
    </>
  );
}
