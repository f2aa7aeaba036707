import { ModalPanel } from '@/components/modal/ModalPanel';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import type { BasketItem } from '@/modules/orders/basket/schemas';

import { ModalTitle, RemoveChoices } from '../components/modalParts';
import { getProductInfo, ProductSummary } from '../components/ProductListItemInfo';

type Params = {
  basketItem: BasketItem;
  removeItem: () => Promise<void>;
  onCancel: () => void;
};

function RemoveItemModal({ modal: { params, close } }: ModalContentProps<Params>) {
  const { basketItem, removeItem, onCancel } = params;
  const [handleRemove, isRemoving] = useAsyncAction(() => removeItem().finally(close));
  const handleCancel = () => {
    onCancel();
    close();
  };
  return (
    <ModalPanel isLoading={isRemoving}>
      <ModalTitle>Are you sure you want to remove this item?</ModalTitle>
      <ProductSummary {...getProductInfo(basketItem.profileObject ?? basketItem)} />
      <RemoveChoices onYes={handleRemove} onNo={handleCancel} />
    </ModalPanel>
  );
}

export const removeItemModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyRemoveItem',
  component: RemoveItemModal,
  options: { disableBackgroundExit: true },
};
