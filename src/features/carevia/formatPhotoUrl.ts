/** The address inside a picture field of the telehealth service, which holds a record as JSON text. */
export function formatPhotoUrl(text: string | null | undefined): string | undefined {
  try {
    return text ? JSON.parse(text).url : undefined;
  } catch {
    return undefined;
  }
}
