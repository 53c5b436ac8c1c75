import { NoAnswer, type Reply, type Token } from './api';
import { AppConfig } from './config';
import type { Path } from './path';

/** How long nothing may move before an upload counts as failed; a big one may take long in all. */
const PATIENCE = 200_000;

/**
 * Posts a form with files to the platform's main host and tells the part that is sent, from 0 to 1.
 * Answers and fails as the requests of `api` do.
 */
export function upload(
  path: Path,
  token: Token,
  form: FormData,
  onProgress: (part: number) => void,
): Promise<Reply> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), PATIENCE);
    };

    request.open('POST', AppConfig.API_URL + path.text);
    request.responseType = 'json';
    // No content type: the platform's own client writes it, with the boundary of the parts.
    request.setRequestHeader('Accept', 'application/json');
    if (token) request.setRequestHeader('Authorization', `Bearer ${token}`);
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      wait();
      if (lengthComputable) onProgress(loaded / total);
    };
    request.onload = () =>
      resolve({ status: request.status, body: request.response ?? undefined, path: path.template });
    request.onerror = () => reject(new NoAnswer(path.template));
    request.onabort = request.onerror;
    request.onloadend = () => clearTimeout(timer);
    wait();
    request.send(form);
  });
}
