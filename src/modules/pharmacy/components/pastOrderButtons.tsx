import { useNavigation, useRoute } from '@react-navigation/native';

import { Button } from '@/components/buttons/Button';
import { useOnePress } from '@/core/hooks/useOnePress';
import { whenInFront } from '@/core/navigation/whenInFront';
import { tellError } from '@/core/snackbar/tell';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';
import { reordered } from './Reorder';

const halfOfRow = { flex: 1, minWidth: 0, paddingHorizontal: 5 };

export function ReportIssueButton({ orderid }: { orderid: string }) {
  const navigation = useNavigation();
  const report = () => navigation.navigate('Modal__LongTextForm', { __modifierKey: 'ReportOrderIssue', orderid });
  return <Button xClass="btn004Unselected" title="Report Issue" onPress={report} style={halfOfRow} />;
}

/** Puts the order's lines into the basket, and opens it. */
export function ReorderButton({ orderid, failure }: { orderid: string; failure: string }) {
  const navigation = useNavigation();
  const route = useRoute();
  const [reorder, isReordering] = useOnePress(async () => {
    try {
      await BasketService.reorder(orderid);
    } catch {
      return tellError(failure);
    }
    if (await whenInFront(route)) openBasket(navigation, reordered);
  });
  return <Button xClass="btn004Blue" title="Reorder" isLoading={isReordering} onPress={reorder} style={halfOfRow} />;
}
