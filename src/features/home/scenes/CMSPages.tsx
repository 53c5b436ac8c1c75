/** Terms and policies use the same scene as other web pages, but a key of their own. */
export { default } from './Web';
