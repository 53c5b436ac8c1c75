export { reloadAccount } from './account';
