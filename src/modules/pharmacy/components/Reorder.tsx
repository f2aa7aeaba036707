import { useNavigation, useRoute } from '@react-navigation/native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { useOnePress } from '@/core/hooks/useOnePress';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { whenInFront } from '@/core/navigation/whenInFront';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';
import { ConfirmChoices, ModalText, ModalTitle } from './modalParts';

type Params = { orderid?: string };

/** What the basket is opened with once an earlier order has been put into it. */
export const reordered = { snackbar: { type: 'success', message: 'Transaction added to basket successfully' } };

const failure = 'Failed to add to basket, please try again later.';

function Reorder({ modal: { params, close } }: ModalContentProps<Params>) {
  const navigation = useNavigation();
  const route = useRoute();
  const count = useAppSelector((state) => state.Pharmacy.basketCount);

  const [reorder, isLoading] = useOnePress(async () => {
    if (!params.orderid) {
      tellError(failure);
      return close();
    }
    try {
      await BasketService.reorder(params.orderid);
    } catch {
      return tellError(failure);
    }
    if (!(await whenInFront(route))) return;
    close();
    openBasket(navigation, reordered);
  });

  return (
    <ModalPanel>
      <ModalTitle>
        {count ? 'Reorder this transaction?' : 'Would you like to add this past order to your basket?'}
      </ModalTitle>
      {count > 0 && (
        <ModalText>
          By confirming, this transaction will be added on top of the current {count} items in your basket.
        </ModalText>
      )}
      <ConfirmChoices yes="Yes, Continue" onYes={reorder} onNo={close} isLoading={isLoading} />
    </ModalPanel>
  );
}

export const reorderModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyReorderModal',
  component: Reorder,
  getId: ({ params }) => params?.orderid,
};
