export type { Chosen, Traits } from './filter/rules';
export type { DirectoryBusiness } from './records';
export { getKeywordTags, getLocationTags } from './slices/listing';
