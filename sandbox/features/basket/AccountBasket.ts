import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import type { SeededRandom } from '../../random.ts';
import type { Medicine } from '../../samples/medicines.ts';

/**
 * An item that the patient adds to the basket. `medicine` is missing if the patient has typed a name that isn't in the
 * catalogue.
 */
export type NewBasketItem = { medicine?: Medicine; name: string; quantity: number };
export type BasketItem = NewBasketItem & { itemid: string };

export type PrescriptionFields = {
  prescriptionname: string;
  /** "brv" is a prescription from a doctor, and "custom" is a file from the phone. */
  source: string;
  /** The id of the prescription's file. */
  uploadid: string;
  /** The token of the patient record to which the prescription belongs. */
  token?: string;
  /** False if the patient orders the whole prescription file instead of single medicines from it. */
  partial: boolean;
  remarks: string;
  coupons: ProgrammeCoupon[];
};

export type BasketPrescription = PrescriptionFields & { prescriptionid: string; items: BasketItem[] };

export class AccountBasket {
  prescriptions: BasketPrescription[] = [];
  /** Items without a prescription. */
  nonprescription: BasketItem[] = [];
  private readonly random: SeededRandom;

  constructor(random: SeededRandom) {
    this.random = random;
  }

  findPrescription(uploadid: string): BasketPrescription | undefined {
    return this.prescriptions.find((prescription) => prescription.uploadid === uploadid);
  }

  addPrescription(fields: Partial<PrescriptionFields> & { uploadid: string }): BasketPrescription {
    const newPrescription = {
      prescriptionname: '',
      source: 'custom',
      partial: true,
      remarks: '',
      coupons: [],
      ...fields,
      prescriptionid: this.random.createId(24),
      items: [],
    };
    this.prescriptions.push(newPrescription);
    return newPrescription;
  }

  /**
   * Adds an item to a prescription in the basket, or to the items without a prescription. If the same medicine is
   * already there, only its quantity increases.
   */
  addItem(newItem: NewBasketItem, prescription?: BasketPrescription): void {
    const items = prescription?.items ?? this.nonprescription;
    const existingItem = newItem.medicine && items.find(({ medicine }) => medicine === newItem.medicine);
    if (existingItem) existingItem.quantity += newItem.quantity;
    else items.push({ ...newItem, itemid: this.random.createId(24) });
  }

  findItem(id: unknown): BasketItem | undefined {
    const allItems = this.getItemLists().flat();
    return allItems.find(({ itemid }) => itemid === id);
  }

  removeItem(item: BasketItem): void {
    const itemList = this.getItemLists().find((items) => items.includes(item));
    itemList?.splice(itemList.indexOf(item), 1);
  }

  clear(): void {
    this.prescriptions = [];
    this.nonprescription = [];
  }

  private getItemLists(): BasketItem[][] {
    return [this.nonprescription, ...this.prescriptions.map(({ items }) => items)];
  }
}
