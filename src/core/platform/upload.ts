import { NoResponse, type PlatformResponse, type Token } from './api';
import { AppConfig } from './config';
import { parse } from './http';
import type { Path } from './path';
import { sendOnce } from './sendOnce';

/** In milliseconds: an upload without any progress fails after this time. As a whole it may take longer. */
const PROGRESS_TIMEOUT = 200_000;

type UploadResponse = Pick<PlatformResponse, 'status' | 'body'>;

/** Unlike `fetch`, XMLHttpRequest reports the progress of an upload. */
const sendForm = (url: string, { headers, body, signal }: RequestInit, onProgress: (part: number) => void) =>
  new Promise<UploadResponse>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', url);
    for (const [name, value] of Object.entries(headers ?? {})) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ lengthComputable, loaded, total }) =>
      onProgress(lengthComputable ? loaded / total : 0);
    request.onload = () => resolve({ status: request.status, body: parse(request.responseText) });
    request.onerror = reject;
    request.onabort = reject;
    signal?.addEventListener('abort', () => request.abort());
    request.send(body as FormData);
  });

/**
 * Posts a form with files to the platform's main host. `onProgress` gets the part that has been sent, from 0
 * to 1. Responses and errors are the same as those of `api`.
 */
export async function upload(
  path: Path,
  token: Token,
  form: FormData,
  onProgress: (part: number) => void,
): Promise<PlatformResponse> {
  const abortController = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const handleProgress = (part: number) => {
    clearTimeout(timer);
    timer = setTimeout(() => abortController.abort(), PROGRESS_TIMEOUT);
    if (part) onProgress(part);
  };

  const url = AppConfig.API_URL + path.text;
  const request: RequestInit = {
    method: 'POST',
    // No content type: it is added on sending, with the boundary of the form.
    headers: { accept: 'application/json', ...(token && { authorization: `Bearer ${token}` }) },
    body: form,
    signal: abortController.signal,
    cache: 'no-store',
    credentials: 'omit',
  };
  try {
    handleProgress(0);
    const streamed = await sendOnce(url, request, { onProgress: handleProgress });
    const { status, body } = streamed
      ? { status: streamed.status, body: parse(await streamed.text()) }
      : await sendForm(url, request, handleProgress);
    return { status, body, path: path.template };
  } catch {
    throw new NoResponse(path.template);
  } finally {
    clearTimeout(timer);
  }
}
