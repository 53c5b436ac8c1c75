export { PasswordField } from './PasswordField';
export { choosePhoto } from './profile/useProfile';
