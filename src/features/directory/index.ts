export type { Chosen, Traits } from './filter/rules';
export type { DirectoryBusiness } from './records';
export { getLocationTags } from './slices/listing';
