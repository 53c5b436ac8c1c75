/** A compressed copy that uploads within a minute. Cameras record several megabytes per second. */
export async function smallerVideo(uri: string): Promise<string> {
  const { Video } = await import('react-native-compressor');
  return Video.compress(uri, { compressionMethod: 'auto' });
}
