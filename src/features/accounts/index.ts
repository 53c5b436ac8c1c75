export { reloadAccount } from './account';
export type { LocationCity, LocationCountry, MedicalAidProvider, ProfilePicture } from './records';
export { getQuerlsBalance, readBalance, snapshotBalance } from './requests/balance';
export { getAvailableProviders } from './requests/person';
export { useBalance } from './useBalance';
