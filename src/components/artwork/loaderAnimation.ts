import { ORVAN_FIELD, orvanOutline } from './orvanMark';

const still = (value: number | number[]) => ({ a: 0, k: value });

const eased = { i: { x: [0.5], y: [1] }, o: { x: [0.5], y: [0] } };

/** Moves from `rest` to `full`, stays for a moment and returns. */
const outAndBack = (rest: number, full: number) => ({
  a: 1,
  k: [
    { t: 5, s: [rest], e: [full], ...eased },
    { t: 30, s: [full], e: [full], ...eased },
    { t: 40, s: [full], e: [rest], ...eased },
    { t: 55, s: [rest] },
  ],
});

/** A Lottie animation that draws the mark and removes it again. It starts and ends invisible, so it can loop. */
export const loaderAnimation = {
  v: '4.8.0',
  fr: 30,
  ip: 0,
  op: 61,
  w: ORVAN_FIELD.width,
  h: ORVAN_FIELD.height,
  nm: 'loader',
  ddd: 0,
  assets: [],
  layers: [
    {
      ty: 4,
      nm: 'mark',
      ind: 1,
      ip: 0,
      op: 61,
      st: 0,
      sr: 1,
      bm: 0,
      ddd: 0,
      ao: 0,
      ks: {
        o: {
          a: 1,
          k: [
            { t: 0, s: [0], h: 1 },
            { t: 10, s: [100], h: 1 },
            { t: 54, s: [0], h: 1 },
          ],
        },
        r: still(0),
        p: still([0, 0, 0]),
        a: still([0, 0, 0]),
        s: still([100, 100, 100]),
      },
      shapes: [
        {
          ty: 'gr',
          nm: 'outline',
          it: [
            { ty: 'sh', nm: 'path', ks: { a: 0, k: orvanOutline } },
            {
              ty: 'tm',
              nm: 'trim',
              m: 1,
              s: outAndBack(50, 0),
              e: outAndBack(50, 100),
              o: outAndBack(0, 45),
            },
            { ty: 'fl', nm: 'fill', c: still([236 / 255, 22 / 255, 81 / 255, 1]), o: still(100), r: 1 },
            {
              ty: 'tr',
              p: still([0, 0]),
              a: still([0, 0]),
              s: still([100, 100]),
              r: still(0),
              o: still(100),
              sk: still(0),
              sa: still(0),
            },
          ],
        },
      ],
    },
  ],
};
