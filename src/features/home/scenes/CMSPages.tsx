/** Terms and policies open under a key of their own. */
export { default } from './Web';
