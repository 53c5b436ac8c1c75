export { PasswordField } from './PasswordField';
export { BirthdayField } from './profile/BirthdayField';
export { usePhotoChoice } from './profile/useProfile';
