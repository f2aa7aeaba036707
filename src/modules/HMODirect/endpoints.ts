export const ENDPOINTS = {
  verify: '/patient/hmoregister/verify',
  claimVerify: '/patient/hmoregister/claim/verify',
};
