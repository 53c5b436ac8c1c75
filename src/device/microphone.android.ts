import { PermissionsAndroid } from 'react-native';

/** Android shows this explanation to users who have refused before. */
const reason = {
  title: 'Microphone Permission',
  message: 'Voice Recorder needs access to your microphone so you can record voice.',
  buttonPositive: 'OK',
};

export const allowMicrophone = async (): Promise<boolean> =>
  (await PermissionsAndroid.request('android.permission.RECORD_AUDIO', reason)) === 'granted';
