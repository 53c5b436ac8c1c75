import { requestRecordingPermissionsAsync } from 'expo-audio';

/** Whether the application may record. The system asks the user where that isn't decided. */
export const allowMicrophone = async (): Promise<boolean> =>
  (await requestRecordingPermissionsAsync()).granted;
