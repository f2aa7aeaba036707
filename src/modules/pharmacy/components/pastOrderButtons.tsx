import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';

import { useReorder } from './useReorder';

const halfWidth = { flex: 1, minWidth: 0, paddingHorizontal: 5 };

export function ReportIssueButton({ orderid }: { orderid: string }) {
  const navigation = useNavigation();
  const openReport = () => navigation.navigate('Modal__LongTextForm', { __modifierKey: 'ReportOrderIssue', orderid });
  return <Button xClass="btn004Unselected" title="Report Issue" onPress={openReport} style={halfWidth} />;
}

type ReorderButtonProps = { orderid: string; errorMessage?: string };

export function ReorderButton({ orderid, errorMessage }: ReorderButtonProps) {
  const [reorder, isReordering] = useReorder(orderid, { errorMessage });
  return <Button xClass="btn004Blue" title="Reorder" isLoading={isReordering} onPress={reorder} style={halfWidth} />;
}
