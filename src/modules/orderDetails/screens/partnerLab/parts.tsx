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

import { reasonOf } from '../../blocks/OrderNumberStatus';
import type { LabOrder } from './useLabOrder';

export type BodyProps = { lab: LabOrder };

export function Files({
  lab: { order, tokenObject },
  title,
  files,
}: BodyProps & { title?: string; files: FileCardProps[] }) {
  if (!files.length) return null;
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
          source={OrderScreenNames.LabOrderDetails}
          orderid={order.orderid}
          received={order.daterequested}
          cloudFileType={file.cloudFileType ?? (tokenObject ? undefined : CloudFilesTypes.orderfile)}
        />
      ))}
    </View>
  );
}

/** What has come of an order that has ended: its results, or why there are none. */
export function Outcome({ lab, reasonLabel }: BodyProps & { reasonLabel: string }) {
  const reason = reasonOf(lab.order);
  if (reason) return <Text xClass="Body1">{`${reasonLabel}: ${reason}`}</Text>;
  if (lab.order.status !== statusCodes.FULFILLED) return null;
  return (
    <>
      <Note textString="NOTE: It is possible that not all results are ready and sent at the same time" />
      {lab.reading.hasFailed && <LoadErrorLine contentName="Your latest results" onRetry={lab.reading.refresh} />}
      <Files lab={lab} files={lab.results} />
    </>
  );
}
