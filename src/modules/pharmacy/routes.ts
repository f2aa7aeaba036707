/*
 * Maps the names of the pharmacy screens and modals to functions that load their components. Each
 * `require` sits inside `getComponent`, so importing this list loads none of the screens: a module
 * is evaluated at the first call and comes from the module cache after that.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ModalNames, ScreenNames } from './routeNames';

/**
 * The names in `SheetScreenNames` don't belong here, because those screens live in the bottom
 * sheet of `EditPrescriptionSection`.
 */
export const pharmacyRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.PharmacyLanding,
      // The path has to stay a string literal, for bundlers resolve `require` at build time. Its
      // result is untyped, so the compiler doesn't notice when a component is renamed or moved:
      // change the path and the export name here by hand.
      getComponent: () => require('./screens/landing/PharmacyLanding').PharmacyLanding,
    },
    {
      name: ScreenNames.TestScreen,
      getComponent: () => require('./screens/modals/PharmacyModal__TestScreen').PharmacyModal__TestScreen,
    },
    { name: ScreenNames.Basket, getComponent: () => require('./screens/basket/Screen__Basket').Screen__Basket },
    { name: ScreenNames.CatalogSearch, getComponent: () => require('./screens/search/CatalogSearch').CatalogSearch },
    {
      name: ScreenNames.EditPrescriptionSection,
      getComponent: () => require('./screens/edit/EditPrescriptionSection').EditPrescriptionSection,
    },
    {
      name: ScreenNames.Transactions,
      getComponent: () => require('./screens/transactions/PharmacyTransactions').PharmacyTransactions,
    },
    {
      name: ScreenNames.FileSelector,
      getComponent: () => require('./screens/attach/PharmacyFileSelector').PharmacyFileSelector,
    },
    { name: 'AddressBookEntry', getComponent: () => require('./screens/address/AddressBookEntry').AddressBookEntry },
    {
      name: ScreenNames.ViewPrescription,
      getComponent: () => require('./screens/view/ViewPrescription').ViewPrescription,
    },
    {
      name: ScreenNames.MissingPrescriptionSelector,
      getComponent: () => require('./screens/MissingPrescriptionSelector').MissingPrescriptionSelector,
    },
  ],
  modals: [
    {
      name: ModalNames.ReorderWithBasketItems,
      // Shares its module with `EditNonPrescription` and `RemoveProduct`, so the first of the
      // three to be opened loads the code of all three.
      getComponent: () => require('./screens/modals/basketModals').ReorderWithBasketItemsModal,
    },
    {
      name: ModalNames.PrescriptionOrderOptions,
      getComponent: () => require('./screens/modals/PrescriptionOrderOptions').PrescriptionOrderOptions,
    },
    {
      name: ModalNames.EditNonPrescription,
      getComponent: () => require('./screens/modals/basketModals').EditNonPrescriptionModal,
    },
    {
      name: ModalNames.RemoveProduct,
      getComponent: () => require('./screens/modals/basketModals').RemoveProductModal,
    },
    {
      name: ModalNames.PharmacistAssigned,
      getComponent: () => require('./screens/modals/pharmacistModals').PharmacistAssignedModal,
    },
    {
      name: ModalNames.UnavailableItems,
      getComponent: () => require('./screens/modals/pharmacistModals').PharmacistUnavailableItems,
    },
    {
      name: ModalNames.OrderInstructions,
      getComponent: () => require('./screens/modals/OrderInstructionsModal').OrderInstructionsModal,
    },
  ],
};
