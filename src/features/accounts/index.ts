export { reloadAccount } from './account';
export type { LocationCity, LocationCountry, MedicalAidProvider } from './records';
export { getAvailableProviders, getCountries, getTownSuburb } from './requests/person';
