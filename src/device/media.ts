import type { ImageManipulatorContext, ImageRef } from 'expo-image-manipulator';
import type { ImagePickerAsset } from 'expo-image-picker';
import { useEffect } from 'react';
import { report } from '#/core/notices/report';
import { whenIdle } from '#/core/quiet';
import { type DeviceFile, forgetFile, readBase64, sizeOf } from './files';
import { smallerVideo } from './smallerVideo';

export interface PickedFile extends DeviceFile {
  /** In bytes. */
  size: number;
  width?: number;
  height?: number;
  /** Only with the option `base64`. */
  base64?: string;
}

/** The picture as a data URL, for requests that take pictures as text fields. */
export const dataAddress = ({ type, base64 = '' }: PickedFile): string => `data:${type};base64,${base64}`;

export type Picked<Data = PickedFile> =
  | {
      kind: 'ok';
      data: Data;
      /** How many of the chosen photos were left out, because they exceed the limit. */
      leftOut?: number;
    }
  | { kind: 'cancelled' }
  /** The user doesn't allow the use of the camera. */
  | { kind: 'refused' }
  /** One of the files is larger than `largest` or `largestFile` allows. */
  | { kind: 'tooLarge' }
  /** The file couldn't be read or made smaller. */
  | { kind: 'failed' };

export interface PhotoOptions {
  /** A larger photo is scaled down to fit into this box. */
  fit?: { width: number; height: number };
  format?: 'jpeg' | 'png';
  /** From 0 to 1; for jpeg. */
  quality?: number;
  base64?: boolean;
  /** In bytes: the limit for the photo as a JPEG of this quality, before it is scaled down. */
  largest?: number;
  /** In bytes: the limit for the file as it was picked. */
  largestFile?: number;
}

class TooLarge extends Error {}

// Loaded when first needed: few scenes pick files.
const picker = () => import('expo-image-picker');
const manipulator = () => import('expo-image-manipulator');
const documentPicker = () => import('expo-document-picker');

const nameOf = (uri: string, name?: string | null): string => name || (uri.split('/').at(-1) ?? '');

/** In browsers a rendered photo also has a blob address, which would keep the full-size photo in memory. */
function release(image: ImageRef & { uri?: string }) {
  if (image.uri) forgetFile(image.uri);
  image.release();
}

async function checkFullSize(context: ImageManipulatorContext, compress: number, largest: number) {
  const { SaveFormat } = await manipulator();
  const image = await context.renderAsync();
  const { uri } = await image.saveAsync({ format: SaveFormat.JPEG, compress });
  release(image);
  const size = await sizeOf(uri);
  forgetFile(uri);
  if (size > largest) throw new TooLarge();
}

/** Always encodes the photo again: this removes its metadata, which may hold where it was taken. */
async function preparePhoto(asset: ImagePickerAsset, options: PhotoOptions): Promise<PickedFile> {
  const { fit, format = 'jpeg', quality = 0.7, base64 = false, largest, largestFile } = options;
  if (largestFile && (asset.fileSize ?? (await sizeOf(asset.uri))) > largestFile) throw new TooLarge();
  const { ImageManipulator, SaveFormat } = await manipulator();
  const context = ImageManipulator.manipulate(asset.uri);
  if (largest) await checkFullSize(context, quality, largest);
  const scale = fit ? Math.min(fit.width / asset.width, fit.height / asset.height) : 1;
  if (scale < 1) context.resize({ width: Math.round(asset.width * scale) });
  const image = await context.renderAsync();
  const [saveFormat, extension] = format === 'png' ? [SaveFormat.PNG, 'png'] : [SaveFormat.JPEG, 'jpg'];
  const saved = await image.saveAsync({ format: saveFormat, compress: quality, base64 });
  // A full-size photo fills a small phone's memory: it can't wait for the garbage collector.
  context.release();
  release(image);
  const name = nameOf(asset.uri, asset.fileName).replace(/\.\w+$/, '');
  return {
    ...saved,
    name: `${name}.${extension}`,
    type: `image/${format}`,
    size: await sizeOf(saved.uri),
  };
}

async function prepareVideo({ uri, width, height, ...asset }: ImagePickerAsset): Promise<PickedFile> {
  return {
    uri,
    width,
    height,
    name: nameOf(uri, asset.fileName),
    type: asset.mimeType ?? 'video/mp4',
    size: asset.fileSize ?? (await sizeOf(uri)),
  };
}

async function pick<Asset>(
  launch: () => Promise<{ assets: Asset[] | null } | 'refused'>,
  prepare: (asset: Asset) => Promise<PickedFile>,
): Promise<Picked<PickedFile[]>> {
  try {
    const result = await launch();
    if (result === 'refused') return { kind: 'refused' };
    if (!result.assets?.length) return { kind: 'cancelled' };
    const data: PickedFile[] = [];
    // One photo after the other, as a small phone has no memory for several of them in full size.
    for (const asset of result.assets) data.push(await prepare(asset));
    return { kind: 'ok', data };
  } catch (failure) {
    if (failure instanceof TooLarge) return { kind: 'tooLarge' };
    report(failure, { operation: 'pick a file' });
    return { kind: 'failed' };
  }
}

async function pickOne<Asset>(...how: Parameters<typeof pick<Asset>>): Promise<Picked> {
  const picked = await pick(...how);
  return picked.kind === 'ok' ? { kind: 'ok', data: picked.data[0] as PickedFile } : picked;
}

/** Up to `limit` photos of the device's library (0: any number), in the order in which they were chosen. */
async function pickPhotos(limit: number, options: PhotoOptions = {}): Promise<Picked<PickedFile[]>> {
  let leftOut = 0;
  const picked = await pick(
    async () => {
      const { launchImageLibraryAsync } = await picker();
      const { assets } = await launchImageLibraryAsync({
        allowsMultipleSelection: true,
        orderedSelection: true,
        selectionLimit: limit,
      });
      const allowed = assets?.slice(0, limit || undefined) ?? [];
      // Browsers ignore `selectionLimit`.
      leftOut = (assets?.length ?? 0) - allowed.length;
      return { assets: allowed };
    },
    photo => preparePhoto(photo, options),
  );
  return picked.kind === 'ok' ? { ...picked, leftOut } : picked;
}

const pickPhoto = (options: PhotoOptions = {}): Promise<Picked> =>
  pickOne(
    async () => (await picker()).launchImageLibraryAsync(),
    photo => preparePhoto(photo, options),
  );

const takePhoto = (options: PhotoOptions = {}): Promise<Picked> =>
  pickOne(
    async () => {
      const { launchCameraAsync, requestCameraPermissionsAsync } = await picker();
      const { granted } = await requestCameraPermissionsAsync();
      return granted ? launchCameraAsync() : 'refused';
    },
    photo => preparePhoto(photo, options),
  );

interface VideoOptions {
  /** Phones compress the video first. */
  isSmaller?: boolean;
  /** In bytes: the limit for the video, after the compression. */
  largest?: number;
}

const pickVideo = ({ isSmaller = false, largest = Infinity }: VideoOptions = {}): Promise<Picked> =>
  pickOne(
    async () => (await picker()).launchImageLibraryAsync({ mediaTypes: ['videos'] }),
    async asset => {
      const uri = isSmaller ? await smallerVideo(asset.uri) : asset.uri;
      const video = await prepareVideo(uri === asset.uri ? asset : { ...asset, uri, fileSize: undefined });
      if (video.size > largest) throw new TooLarge();
      return video;
    },
  );

/** A file of any kind. */
const pickDocument = ({ base64 = false } = {}): Promise<Picked> =>
  pickOne(
    async () => (await documentPicker()).getDocumentAsync({ base64: false }),
    async ({ uri, name, mimeType = 'application/octet-stream', size }) => ({
      uri,
      name,
      type: mimeType,
      size: size ?? (await sizeOf(uri)),
      ...(base64 && { base64: await readBase64(uri) }),
    }),
  );

const pickers = { pickPhotos, pickPhoto, takePhoto, pickVideo, pickDocument };

/**
 * All functions that pick files: `const { pickPhoto } = usePickers()`. The hook loads their code ahead, since
 * there may be no network when the user picks a file.
 */
export function usePickers(): typeof pickers {
  useEffect(() => {
    whenIdle().then(() => Promise.allSettled([picker(), manipulator(), documentPicker()]));
  }, []);
  return pickers;
}
