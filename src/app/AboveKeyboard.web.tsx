/** Browsers see to it themselves. */
export { Fragment as AboveKeyboard } from 'react';
