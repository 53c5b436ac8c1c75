import type { DeviceFile } from './files';

const read = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

export const sizeOf = async (uri: string): Promise<number> => (await read(uri)).size;

export async function readBase64(uri: string): Promise<string> {
  const blob = await read(uri);
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

export async function appendFile(form: FormData, field: string, { uri, name }: DeviceFile): Promise<void> {
  form.append(field, await read(uri), name);
}

/** A browser keeps the file in memory until its blob address is revoked. */
export const forgetFile = (uri: string): void => URL.revokeObjectURL(uri);
