import { execFileSync } from 'node:child_process';

/** For a day on this machine: browsers have to be told to trust it. */
export function makeCertificate(): { key: string; cert: string } {
  const request = 'req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -days 1 -keyout - -out -';
  const pem = execFileSync('openssl', request.split(' '), { stdio: 'pipe' }).toString();
  return { key: pem, cert: pem };
}
