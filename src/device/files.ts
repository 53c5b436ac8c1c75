import { File } from 'expo-file-system';

/** A file on the device, as it was picked or recorded. */
export interface DeviceFile {
  uri: string;
  /** With its extension. */
  name: string;
  /** The MIME type. */
  type: string;
}

/** A file that was picked or recorded and isn't sent yet. */
export type Attachment = Pick<DeviceFile, 'uri' | 'name'>;

export const sizeOf = async (uri: string): Promise<number> => new File(uri).size;

export const readBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** Adds a file to a form for an upload. The file is read while the form is sent. */
export async function appendFile(form: FormData, field: string, file: DeviceFile): Promise<void> {
  const { uri, name, type } = file;
  form.append(field, { uri, name, type } as unknown as Blob);
}

/** Call this when a file isn't needed any more. Does nothing on phones, which clean up by themselves. */
export const forgetFile = (_uri: string): void => {};
