/** A copy that can be sent within a minute: cameras write several megabytes a second. */
export async function smallerVideo(uri: string): Promise<string> {
  const { Video } = await import('react-native-compressor');
  return Video.compress(uri, { compressionMethod: 'auto' });
}
