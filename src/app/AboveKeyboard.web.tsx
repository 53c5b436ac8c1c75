/** The keyboard makes the page itself shorter, as `public/index.html` asks for. Only on iPhones it covers the page. */
export { Fragment as AboveKeyboard } from 'react';
