import { mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { encodeQR } from 'qr';
import { findBrowser } from '../scripts/browser';

const WIDTH = 640;
const HEIGHT = 480;
const BLACK = 16;
const WHITE = 235;

/** A video that shows only a still picture, with the code in its middle. */
function film(code: string): Buffer {
  const dots = encodeQR(code, 'raw', { scale: 10 });
  const left = Math.floor((WIDTH - dots.length) / 2);
  const top = Math.floor((HEIGHT - dots.length) / 2);
  const brightness = Buffer.alloc(WIDTH * HEIGHT, WHITE);
  dots.forEach((row, y) => {
    row.forEach((isDark, x) => {
      if (isDark) brightness[(top + y) * WIDTH + left + x] = BLACK;
    });
  });
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const header = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F30:1 Ip A1:1 C420jpeg\n`);
  const picture = [Buffer.from('FRAME\n'), brightness, colour];
  // Two frames, because the browser treats a video with only one as empty.
  return Buffer.concat([header, ...picture, ...picture]);
}

/** For `test.use`: a browser whose camera looks at this QR code. */
export function cameraShowing(code: string) {
  const file = resolve(`build/camera-${process.pid}.y4m`);
  mkdirSync('build', { recursive: true });
  writeFileSync(file, film(code));
  const args = [
    '--use-fake-ui-for-media-stream',
    '--use-fake-device-for-media-stream',
    `--use-file-for-fake-video-capture=${file}`,
  ];
  return { launchOptions: { executablePath: findBrowser(), args } };
}
