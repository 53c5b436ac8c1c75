export { default } from '@bugsnag/browser';
