import { execFileSync } from 'node:child_process';

/** A certificate for localhost, valid for one day. Browsers only trust it if they are told to. */
export function makeCertificate(): { key: string; cert: string } {
  const request = 'req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -days 1 -keyout - -out -';
  const pem = execFileSync('openssl', request.split(' '), { stdio: 'pipe' }).toString();
  return { key: pem, cert: pem };
}
