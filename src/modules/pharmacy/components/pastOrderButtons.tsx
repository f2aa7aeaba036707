import { useNavigation } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';

import { useReorder } from './useReorder';

const halfOfRow = { flex: 1, minWidth: 0, paddingHorizontal: 5 };

export function ReportIssueButton({ orderid }: { orderid: string }) {
  const navigation = useNavigation();
  const report = () => navigation.navigate('Modal__LongTextForm', { __modifierKey: 'ReportOrderIssue', orderid });
  return <Button xClass="btn004Unselected" title="Report Issue" onPress={report} style={halfOfRow} />;
}

export function ReorderButton({ orderid, failure }: { orderid: string; failure?: string }) {
  const [reorder, isReordering] = useReorder(orderid, failure);
  return <Button xClass="btn004Blue" title="Reorder" isLoading={isReordering} onPress={reorder} style={halfOfRow} />;
}
