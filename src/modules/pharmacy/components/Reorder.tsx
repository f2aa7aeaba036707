import { ModalPanel } from '@/components/modal/ModalPanel';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ConfirmChoices, ModalText, ModalTitle } from './modalParts';
import { useReorder } from './useReorder';

type Params = { orderid?: string };

const failure = 'Failed to add to basket, please try again later.';

function Reorder({ modal: { params, close } }: ModalContentProps<Params>) {
  const count = useAppSelector((state) => state.Pharmacy.basketCount);
  const [reorder, isLoading] = useReorder(params.orderid, failure, close);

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
