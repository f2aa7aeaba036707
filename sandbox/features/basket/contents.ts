/*
 * Keeps the basket of one account in memory, as lines grouped by prescription plus one list for
 * lines without any. Adding picks one of these lists, while finding and removing a line search all
 * of them through `sections`.
 */
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import type { SeededRandom } from '../../random.ts';
import type { Medicine } from '../../samples/medicines.ts';

/** A product of the catalogue, or a name that somebody typed. */
export type Wanted = { medicine?: Medicine; name: string; quantity: number };
export type Line = Wanted & { itemid: string };

export type PrescriptionFields = {
  prescriptionname: string;
  source: string;
  uploadid: string;
  token?: string;
  partial: boolean;
  remarks: string;
  coupons: ProgrammeCoupon[];
};

export type Prescription = PrescriptionFields & { prescriptionid: string; items: Line[] };

/** What one account is about to order. */
export class Basket {
  prescriptions: Prescription[] = [];
  nonprescription: Line[] = [];
  private readonly random: SeededRandom;

  constructor(random: SeededRandom) {
    this.random = random;
  }

  holds(uploadid: string): Prescription | undefined {
    return this.prescriptions.find((prescription) => prescription.uploadid === uploadid);
  }

  addPrescription(fields: Partial<PrescriptionFields> & { uploadid: string }): Prescription {
    const blank = { prescriptionname: '', source: 'custom', partial: true, remarks: '', coupons: [] };
    // The given fields override the defaults, but the new id and the empty `items` come last, so
    // they can't be overridden.
    const prescription = { ...blank, ...fields, prescriptionid: this.random.id(24), items: [] };
    this.prescriptions.push(prescription);
    return prescription;
  }

  /** A product has one line in each section, so adding it again raises its quantity. */
  add(wanted: Wanted, to?: Prescription): void {
    const lines = to?.items ?? this.nonprescription;
    // Typed names have no `medicine` and never merge. Adding 20 and then 5 of one product gives a
    // line of 25, but typing the same name twice gives two lines.
    const known = wanted.medicine && lines.find(({ medicine }) => medicine === wanted.medicine);
    if (known) known.quantity += wanted.quantity;
    else lines.push({ ...wanted, itemid: this.random.id(24) });
  }

  line(id: unknown): Line | undefined {
    return this.sections()
      .flat()
      .find(({ itemid }) => itemid === id);
  }

  remove(line: Line): void {
    // Compares objects, not ids, so pass the object that `line` returned. A copy removes nothing.
    const lines = this.sections().find((section) => section.includes(line));
    lines?.splice(lines.indexOf(line), 1);
  }

  empty(): void {
    this.prescriptions = [];
    this.nonprescription = [];
  }

  private sections(): Line[][] {
    return [this.nonprescription, ...this.prescriptions.map(({ items }) => items)];
  }
}
