/*
 * Checks which branch is found when the same value is one branch's id and another branch's code.
 */
import { getBranchItem } from './helpers';

/**
 * `12` is the first branch's id and the second one's code, so the result shows which match won.
 */
const branchesByPartner = {
  variro: [
    { id: '12', branchCode: 'MKT' },
    { id: '13', branchCode: '12' },
  ],
};

it.each([
  [{ availmentid: 'a', coupons: [{ latestavailmentcode: '12', availmentcode: '13' }] }, '12'],
  [{ availmentid: 'a', selectedBranch: 'MKT' }, '12'],
  [{ selectedBranch: '12' }, '13'],
  [{ selectedBranch: '13' }, '13'],
  [{ selectedBranch: '' }, undefined],
  [{ selectedBranch: '13', partnercode: 'medex' }, undefined],
])('finds the branch of %j', (order, id) => {
  expect(getBranchItem({ partnercode: 'variro', ...order }, branchesByPartner).id).toBe(id);
});
