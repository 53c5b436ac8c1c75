export { default } from '@bugsnag/expo';
