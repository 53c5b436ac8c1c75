import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { picture } from './pictures';
import type { Feature } from './platform';

const DAY = 86_400;

/** File types by the first characters of their base64 text, because some callers don't send the type. */
const beginnings = {
  iVBOR: 'image/png',
  '/9j/': 'image/jpeg',
  R0lGOD: 'image/gif',
  UklGR: 'image/webp',
  JVBER: 'application/pdf',
  AAAA: 'video/mp4',
  GkXf: 'video/webm',
  SUQz: 'audio/mpeg',
  '//F': 'audio/aac',
  '//k': 'audio/aac',
};

/** These bytes mark a video track. A file without them contains only sound. */
const videoTrackMarks = { 'video/mp4': 'vide', 'video/webm': 'V_' };

/** Decodes an uploaded file from base64 text, with or without its "data:" prefix. */
export function fileOf(base64: string) {
  const [, heading, content = base64] = base64.match(/^data:([^;,]+)[^,]*,(.*)$/s) ?? [];
  const bytes = Buffer.from(content, 'base64');
  const known = Object.entries(beginnings).find(([start]) => content.startsWith(start))?.[1];
  const track = videoTrackMarks[known as keyof typeof videoTrackMarks];
  const found = track && !bytes.includes(track) ? known?.replace('video', 'audio') : known;
  return new Blob([bytes], { type: heading ?? found ?? 'application/octet-stream' });
}

export function newName() {
  return randomUUID().replaceAll('-', '');
}

/** Sent if no video, sound or document was uploaded under the requested name. */
const samples = {
  video: sample('clip.mp4', 'video/mp4'),
  voice: sample('voice.wav', 'audio/wav'),
  document: sample('document.pdf', 'application/pdf'),
};

function sample(name: string, type: string) {
  return new Blob([readFileSync(join(__dirname, 'media', name))], { type });
}

/** Delivers pictures in any size, videos, voice notes and documents by their stored names. */
export const media: Feature = ({ app, state }) => {
  app.get('/cdn/:kind/upload/*', ({ req }) => {
    const path = decodeURIComponent(req.path.split('/upload/')[1] ?? '');
    const { name, extension, size } = readPath(path);
    const isPicture =
      /^(jpe?g|png)$/.test(extension) || (req.param('kind') === 'image' && extension !== 'pdf');
    const uploaded = state.files.get(name);
    const needsPreview = isPicture && /^(video|audio)|pdf$/.test(uploaded?.type ?? '');
    if (uploaded && !needsPreview) return deliver(uploaded, req.header('range'));
    if (isPicture) {
      return deliver(new Blob([picture(name, size)], { type: 'image/svg+xml' }));
    }
    return deliver(sampleFor(req.param('kind'), extension), req.header('range'));
  });
};

/** Reads "c_fill,h_100,w_100/v1/people-selma.jpg", where the first two parts are optional. */
function readPath(path: string) {
  const [, transformation = '', file = ''] =
    path.match(/^(?:((?:[a-z]{1,2}_\w+,?)+)\/)?(?:v\d+\/)?(.*)$/) ?? [];
  const [, name = file, extension = ''] = file.match(/^(.+)\.(\w+)$/) ?? [];
  const side = (key: string) => Number(transformation.match(`\\b${key}_(\\d+)`)?.[1]);
  const width = side('w') || side('h') || 800;
  return { name, extension, size: { width, height: side('h') || width * 0.75 } };
}

function sampleFor(kind: string, extension: string) {
  if (kind === 'files' || extension === 'pdf') return samples.document;
  return /^(mp3|aac|m4a|wav)$/.test(extension) ? samples.voice : samples.video;
}

/** Supports range requests, which media players need to seek. */
function deliver(file: Blob, range?: string) {
  const headers = new Headers({
    'Content-Type': file.type,
    'Cache-Control': `public, max-age=${365 * DAY}, immutable`,
    'Accept-Ranges': 'bytes',
  });
  const [, from, to] = range?.match(/^bytes=(\d+)-(\d*)$/) ?? [];
  if (!from || Number(from) >= file.size) return new Response(file, { headers });
  const end = Math.min(to ? Number(to) + 1 : file.size, file.size);
  headers.set('Content-Range', `bytes ${from}-${end - 1}/${file.size}`);
  return new Response(file.slice(Number(from), end, file.type), { status: 206, headers });
}
