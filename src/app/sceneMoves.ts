import { prefersStill } from '#/components/layout/motion';

export type Move = 'forward' | 'back' | 'fade';

const timing: KeyframeAnimationOptions = {
  duration: 220,
  easing: 'cubic-bezier(0.2, 0, 0, 1)',
  fill: 'both',
};
const aside = [{ transform: 'translateX(100%)' }, { transform: 'none' }];

/** How long a scene waits for its fonts. Then its texts show in another one. */
const PATIENCE = 3000;

/** Runs at once where all fonts of the page are there, else when they have come. */
export function withFonts(run: () => void): () => void {
  // A browser asks for a font when it lays out a text in it.
  document.body.getBoundingClientRect();
  let isWanted = true;
  const go = () => {
    if (isWanted) run();
    isWanted = false;
  };
  if (document.fonts.status === 'loaded') go();
  else {
    document.fonts.ready.then(go);
    setTimeout(go, PATIENCE);
  }
  return () => {
    isWanted = false;
  };
}

/** What browsers can't copy. */
const LIVE = 'iframe, video, canvas';

/**
 * Leaves a picture of a scene in its place: the scene itself is over at once, and none of its work goes on
 * while it is still seen.
 */
export function leavePicture(scene: HTMLElement, place: HTMLElement): void {
  place.replaceChildren();
  if (scene.querySelector(LIVE)) return;
  const picture = scene.cloneNode(true) as HTMLElement;
  const copies = picture.querySelectorAll('*');
  const scrolled = [...scene.querySelectorAll('*')].flatMap(({ scrollTop, scrollLeft }, index) =>
    scrollTop || scrollLeft ? [{ index, scrollTop, scrollLeft }] : [],
  );
  for (const part of [picture, ...copies]) part.removeAttribute('data-scene');
  picture.inert = true;
  place.append(picture);
  for (const { index, ...position } of scrolled) Object.assign(copies[index] as Element, position);
}

/** Slides a scene in over the one before it, or takes the picture of that one away. */
export function moveIn(move: Move, scene: HTMLElement, before: HTMLElement, onEnd: () => void): () => void {
  const end = () => {
    before.replaceChildren();
    onEnd();
  };
  if (prefersStill()) {
    end();
    return () => {};
  }
  const animation =
    move === 'forward'
      ? scene.animate(aside, timing)
      : before.animate(move === 'back' ? [...aside].reverse() : { opacity: [1, 0] }, timing);
  animation.finished.then(
    () => {
      animation.cancel();
      end();
    },
    () => {},
  );
  return () => animation.cancel();
}
