export { PasswordField } from './PasswordField';
export { usePhotoChoice } from './profile/useProfile';
