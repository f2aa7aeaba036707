/** Screens that don't bear a bad day yet. */
export const unmended: string[] = [
  'Flow__MedicineOrders/LabExpressOrder',
  'Flow__MedicineOrders/OrderDetailsV3',
  'Pharmacy/Basket',
  'Pharmacy/CatalogSearch',
  'Pharmacy/EditPrescriptionSection',
  'Pharmacy/FileSelector',
  'Pharmacy/PharmacyLanding',
  'Pharmacy/ViewPrescription',
  'profile/dashboard',
  'profile/growthcharts',
  'profile/growthhistory',
  'profile/vaccineschedule/calendar',
];
