import { requestRecordingPermissionsAsync } from 'expo-audio';

/** Whether the application may record. The system asks the user if they haven't decided yet. */
export const allowMicrophone = async (): Promise<boolean> =>
  (await requestRecordingPermissionsAsync()).granted;
