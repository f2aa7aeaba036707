import { ModalPanel } from '@/components/modal/ModalPanel';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ConfirmChoices, ModalText, ModalTitle } from './modalParts';
import { useReorder } from './useReorder';

type Params = { orderid?: string };

const errorMessage = 'Failed to add to basket, please try again later.';

/** Asks whether to add a previous order to the basket. */
function Reorder({ modal: { params, close } }: ModalContentProps<Params>) {
  const basketCount = useAppSelector((state) => state.Pharmacy.basketCount);
  const [reorder, isReordering] = useReorder(params.orderid, { errorMessage, onSuccess: close });

  return (
    <ModalPanel>
      <ModalTitle>
        {basketCount ? 'Reorder this transaction?' : 'Would you like to add this past order to your basket?'}
      </ModalTitle>
      {basketCount > 0 && (
        <ModalText>
          By confirming, this transaction will be added on top of the current {basketCount} items in your basket.
        </ModalText>
      )}
      <ConfirmChoices confirmTitle="Yes, Continue" onYes={reorder} onNo={close} isLoading={isReordering} />
    </ModalPanel>
  );
}

export const reorderModal: ModalSettings<Params> = {
  name: 'Modal__PharmacyReorderModal',
  component: Reorder,
  getId: ({ params }) => params?.orderid,
};
