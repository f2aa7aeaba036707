import { ModalPanel } from '@/components/modal/ModalPanel';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { ModalTitle, RemoveChoices } from '../components/modalParts';
import { lookOf, ProductSummary } from '../components/ProductListItemInfo';

type Params = {
  basketItem: BasketItem;
  /** Removes the item. */
  acceptMethod: () => Promise<void>;
  /** Called if the patient cancels. */
  rejectMethod: () => void;
};

function RemoveItemModal({ modal: { params, close } }: ModalContentProps<Params>) {
  const { basketItem, acceptMethod, rejectMethod } = params;
  const [removeItem, isRemoving] = useAsyncAction(() => acceptMethod().finally(close));
  const cancel = () => {
    rejectMethod();
    close();
  };
  return (
    <ModalPanel isLoading={isRemoving}>
      <ModalTitle>Are you sure you want to remove this item?</ModalTitle>
      <ProductSummary {...lookOf(basketItem.profileObject ?? basketItem)} />
      <RemoveChoices onYes={removeItem} onNo={cancel} />
    </ModalPanel>
  );
}

export const removeItemModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyRemoveItem',
  component: RemoveItemModal,
  options: { disableBackgroundExit: true },
};
