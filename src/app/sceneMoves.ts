import { prefersReducedMotion } from '#/components/layout/motion';

export type Move = 'forward' | 'back' | 'fade';

const timing: KeyframeAnimationOptions = {
  duration: 220,
  easing: 'cubic-bezier(0.2, 0, 0, 1)',
  fill: 'both',
};
const slideIn = [{ transform: 'translateX(100%)' }, { transform: 'none' }];

/** In milliseconds: how long a scene waits for its fonts. After that its texts show in another font. */
const FONT_TIMEOUT = 3000;

/** Calls `run` when all fonts of the page have loaded. The returned function cancels it. */
export function whenFontsLoaded(run: () => void): () => void {
  // Forces a layout, because browsers only load a font when they lay out a text in it.
  document.body.getBoundingClientRect();
  let isWanted = true;
  const go = () => {
    if (isWanted) run();
    isWanted = false;
  };
  if (document.fonts.status === 'loaded') go();
  else {
    document.fonts.ready.then(go);
    setTimeout(go, FONT_TIMEOUT);
  }
  return () => {
    isWanted = false;
  };
}

/** Elements whose content `cloneNode` doesn't copy. */
const LIVE = 'iframe, video, canvas';

/** Replaces a closed scene by a static copy that can move out, while the scene itself unmounts at once. */
export function leaveStaticCopy(scene: HTMLElement, container: HTMLElement): void {
  container.replaceChildren();
  if (scene.querySelector(LIVE)) return;
  const copy = scene.cloneNode(true) as HTMLElement;
  const copiedElements = copy.querySelectorAll('*');
  const scrolled = [...scene.querySelectorAll('*')].flatMap(({ scrollTop, scrollLeft }, index) =>
    scrollTop || scrollLeft ? [{ index, scrollTop, scrollLeft }] : [],
  );
  for (const part of [copy, ...copiedElements]) part.removeAttribute('data-scene');
  copy.inert = true;
  container.append(copy);
  for (const { index, ...position } of scrolled) Object.assign(copiedElements[index] as Element, position);
}

/** Slides the new scene in, or moves the copy of the previous one away. */
export function moveIn(move: Move, scene: HTMLElement, copies: HTMLElement, onEnd: () => void): () => void {
  const end = () => {
    copies.replaceChildren();
    onEnd();
  };
  if (prefersReducedMotion()) {
    end();
    return () => {};
  }
  const animation =
    move === 'forward'
      ? scene.animate(slideIn, timing)
      : copies.animate(move === 'back' ? [...slideIn].reverse() : { opacity: [1, 0] }, timing);
  animation.finished.then(
    () => {
      animation.cancel();
      end();
    },
    () => {},
  );
  return () => animation.cancel();
}
