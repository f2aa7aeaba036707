import { recount } from '@/core/requests/notTwice';
import { _post } from '@/core/requests/requests';
import { wait } from '@/core/waits';

import { addOnce, amounts, keep, learnBasket, longWait, run, write } from './calls';
import { ENDPOINTS } from './endpoints';
import { basketReply } from './replies';
import { UnderWay } from './underWay';

const kind = 'reorder';
const longestReorder = 60_000;

const reorders = new UnderWay();

const total = () => [...amounts().values()].reduce((sum, amount) => sum + amount, 0);

/** Puts the lines of an earlier order into the basket. */
export const reorder = (orderid: string) =>
  reorders.join(orderid, () =>
    run('reorder', async () => {
      await learnBasket();
      const send = () =>
        write(_post(ENDPOINTS.reorder(orderid), undefined, undefined, longWait), basketReply).then(keep);
      return addOnce({ kind, sent: orderid, send }, total);
    }),
  );

/** One may be waiting for the patient's answer to a question. */
export const endOfReorders = async () => reorders.value.size && Promise.race([reorders.end(), wait(longestReorder)]);

/** What the patient adds must not pass for a reorder that never arrived. */
export async function prepareToAdd() {
  await endOfReorders();
  await learnBasket();
  recount(kind, total());
}
