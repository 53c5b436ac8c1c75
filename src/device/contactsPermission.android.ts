import { PermissionsAndroid } from 'react-native';

/** After a refusal, Android shows this explanation before it asks again. */
export async function mayReadContacts(): Promise<boolean> {
  const { PERMISSIONS, RESULTS } = PermissionsAndroid;
  const answer = await PermissionsAndroid.request(PERMISSIONS.READ_CONTACTS, {
    title: 'Contacts Permission',
    message: 'This app would like to view your contacts.',
    buttonNeutral: 'Ask Me Later',
    buttonNegative: 'Cancel',
    buttonPositive: 'OK',
  });
  return answer === RESULTS.GRANTED;
}
