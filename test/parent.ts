import { store } from '@/core/store/store';
import { getBabies } from '@/modules/healthRecords/babies/babies';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBookService } from '@/modules/healthRecords/service';
import { _getValidTokens } from '@/modules/queueTokens/records/validTokens';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { signIn } from './signIn';

/**
 * Signs in as the parent of two babies: Mia, 26 months old, and Gabriel, 5 months old. Mia is selected in the baby
 * book.
 */
export async function signInParent() {
  const account = await signIn({ babies: true });
  await Promise.all([verifyAndGetTokenDetailsBatched(_getValidTokens()), BabyBookService.getWhitelistedTokens()]);

  const { DoctorPatientsList, BabyBook } = store.getState();
  const babies = getBabies(DoctorPatientsList.patients, BabyBook.whitelistedTokens);
  const [girl, boy] = account.records.babies.map(({ token }) => babies.find((baby) => baby.token === token));
  if (!girl || !boy) throw new Error('The store does not contain the two sample babies.');
  selectBaby(girl.id);
  return { ...account, girl, boy };
}
