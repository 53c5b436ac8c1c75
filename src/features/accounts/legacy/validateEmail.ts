const name = /[^\s<>()[\]\\.,;:@"]+(\.[^\s<>()[\]\\.,;:@"]+)*|".+"/;
const host = /\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,}/;
const address = new RegExp(`^(${name.source})@(${host.source})$`, 'i');

/** Stricter than `isEmail`: the whole text has to be one address. */
export const validateEmail = (text: string): boolean => address.test(text);
