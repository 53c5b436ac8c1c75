import { jest } from '@jest/globals';
import { NativeModules, processColor } from 'react-native';
import { insets, KEYBOARD, lowerKeyboard, raiseKeyboard, resize, windows } from './device';
import { type Area, type Box, layOut, runsOf } from './layout';
import { measureText } from './texts';

/** Tolerance in points, because positions are rounded to whole pixels. */
const TOLERANCE = 1;

/** A finger needs 44 points, of which the border around a field may take two. */
const LOWEST = 42;

const nameOf = ({ drawn }: Box) => {
  const {
    accessibilityLabel,
    placeholder,
    'aria-label': label = accessibilityLabel ?? placeholder,
  } = drawn.props;
  const text = runsOf(drawn).map(run => run.text);
  return `"${label ?? text.join('')}"`;
};

const isTouched = ({ drawn: { type, props } }: Box) =>
  Boolean(props.onClick) || type === 'TextInput' || type === 'AndroidSwitch';

const isHidden = ({ drawn, style }: Box) =>
  Boolean(drawn.props['aria-hidden']) || style.display === 'none' || style.pointerEvents === 'none';

/** The area in which the content of an element can be seen, if necessary after scrolling. */
function reachOf({ style, left, top, width, height, children }: Box, area: Area): Area {
  if (style.overflow !== 'hidden' && style.overflow !== 'scroll') return area;
  const seen = {
    left: Math.max(area.left, left),
    top: Math.max(area.top, top),
    right: Math.min(area.right, left + width),
    bottom: Math.min(area.bottom, top + height),
  };
  const [content] = children;
  const canScroll = style.overflow === 'scroll' && seen.bottom - seen.top >= LOWEST;
  if (!content || !canScroll) return seen;
  return {
    ...seen,
    right: seen.right + Math.max(0, content.width - width),
    bottom: seen.bottom + Math.max(0, content.height - height),
  };
}

/** Finds elements that can be touched, but whose content lies outside of the area even after scrolling. */
function findUnreachable(box: Box, area: Area): string[] {
  if (isHidden(box)) return [];
  const { content } = box;
  const excess = {
    left: area.left - content.left,
    top: area.top - content.top,
    right: content.right - area.right,
    bottom: content.bottom - area.bottom,
  };
  const faults = Object.entries(excess)
    .filter(([, points]) => isTouched(box) && points > TOLERANCE)
    .map(([side, points]) => `${nameOf(box)} lies ${Math.round(points)} beyond the ${side}`);
  const reach = reachOf(box, area);
  return [...faults, ...box.children.flatMap(child => findUnreachable(child, reach))];
}

/** Whether two elements are in the same row. In a centred row a small element begins further down. */
const isBeside = (one: Box, other: Box) =>
  one.top < other.top + other.height && other.top < one.top + one.height;

/** Finds elements that are only a point too wide for the previous row: on some phones they would fit. */
function findNearlyFitting({ style, content, children }: Box): string[] {
  if (style.flexWrap !== 'wrap') return [];
  const gap = Number(style.columnGap ?? style.gap ?? 0);
  const room = content.right - content.left + TOLERANCE;
  return children
    .filter((next, index) => {
      const before = children[index - 1];
      if (!before || isBeside(next, before)) return false;
      const row = children.filter(child => isBeside(child, before));
      return row.reduce((sum, { span }) => sum + span + gap, next.span) <= room;
    })
    .map(box => `${nameOf(box)} almost fits into the previous row`);
}

/** Finds elements that aren't high enough for a finger, except native switches, whose height is fixed. */
function findLowElements(box: Box): string[] {
  const { hitSlop = 0 } = box.drawn.props;
  const { top = hitSlop, bottom = hitSlop } = hitSlop;
  const isSmall = isTouched(box) && box.drawn.type !== 'AndroidSwitch' && box.height + top + bottom < LOWEST;
  return isSmall ? [`${nameOf(box)} is only ${box.height} high`] : [];
}

function findBrokenWords(box: Box): string[] {
  const { type, props } = box.drawn;
  if (type !== 'Text' || props.numberOfLines === 1) return [];
  const isBroken = measureText(runsOf(box.drawn), box.width).widestWord > box.width + TOLERANCE;
  return isBroken ? [`${nameOf(box)} has a word that is broken over lines`] : [];
}

/** Android only respects `pointerEvents` on plain views: a text always blocks touches below it. */
function blocksTouches({ drawn, style }: Box): boolean {
  const { pointerEvents = 'auto' } = style;
  return drawn.type !== 'View' && pointerEvents !== 'auto';
}

function findElementFaults(box: Box): string[] {
  if (blocksTouches(box)) return [`${nameOf(box)} blocks touches in spite of its pointerEvents`];
  return isHidden(box)
    ? []
    : [
        ...findNearlyFitting(box),
        ...findLowElements(box),
        ...findBrokenWords(box),
        ...box.children.flatMap(findElementFaults),
      ];
}

/** The texts within an element, except those in buttons and scroll views, which use touches themselves. */
function textsIn(box: Box): Box[] {
  if (isHidden(box) || isTouched(box) || box.drawn.type === 'RCTScrollView') return [];
  return box.drawn.type === 'Text' ? [box] : box.children.flatMap(textsIn);
}

const overlaps = (one: Box, other: Box) =>
  other.top + TOLERANCE < one.top + one.height &&
  one.top + TOLERANCE < other.top + other.height &&
  other.left + TOLERANCE < one.left + one.width &&
  one.left + TOLERANCE < other.left + other.width;

/** Finds texts that cover a button. They look like a part of it, but block the touch. */
function findCoveringTexts(box: Box): string[] {
  if (isHidden(box)) return [];
  const faults = box.children.flatMap((button, index) =>
    isTouched(button)
      ? box.children
          .slice(index + 1)
          .flatMap(textsIn)
          .filter(text => overlaps(button, text))
          .map(text => `${nameOf(text)} blocks touches on ${nameOf(button)}`)
      : [],
  );
  return [...faults, ...box.children.flatMap(findCoveringTexts)];
}

const { setStyle } = NativeModules.StatusBarManager;

/** Brightness of a native colour between 0 and 1, or undefined if it is transparent. */
function brightness(color: number): number | undefined {
  const parts = [24, 16, 8, 0].map(shift => ((color >> shift) & 255) / 255);
  const [alpha = 0, red = 0, green = 0, blue = 0] = parts;
  return alpha < 0.5 ? undefined : 0.3 * red + 0.59 * green + 0.11 * blue;
}

/** Brightness behind the phone's clock. An element that is drawn later covers the earlier ones. */
function getBrightnessBehindClock({
  drawn,
  style,
  left,
  top,
  width,
  height,
  children,
}: Box): number | undefined {
  if (left > 0 || top > 0 || width < 100 || height < insets.top) return undefined;
  return (
    children.map(getBrightnessBehindClock).findLast(found => found !== undefined) ??
    brightness(drawn.props.colors?.[0] ?? processColor(style.backgroundColor) ?? 0)
  );
}

function findHiddenClock(root: Box): string[] {
  const icons = jest.mocked(setStyle).mock.lastCall?.[0] === 'light-content' ? 1 : 0;
  const isHidden = Math.abs((getBrightnessBehindClock(root) ?? 0.5) - icons) < 0.4;
  return isHidden ? ["The phone's clock can't be read on its background"] : [];
}

const canType = (box: Box): boolean =>
  !isHidden(box) && (box.drawn.type === 'TextInput' || box.children.some(canType));

/** An open keyboard makes a scroll view use up the first tap, unless `keyboardShouldPersistTaps` is set. */
function findLostTaps(box: Box, isTaken = false): string[] {
  const { type, props } = box.drawn;
  if (isHidden(box) || type === 'TextInput') return [];
  const takesTap = isTaken || (type === 'RCTScrollView' && !props.keyboardShouldPersistTaps);
  const fault = takesTap && isTouched(box) ? [`${nameOf(box)} loses the first tap`] : [];
  return [...fault, ...box.children.flatMap(child => findLostTaps(child, takesTap))];
}

const hasFields = ({ drawn, children }: Box): boolean =>
  drawn.type === 'TextInput' || children.some(hasFields);

/**
 * Finds layout problems on a small and on a common phone, with and without the keyboard, such as elements that
 * can't be touched or are too small for a finger, and words that are broken over lines.
 */
export async function layoutFaults(): Promise<string[]> {
  const faults: string[] = [];
  for (const window of windows) {
    const { width, height } = window;
    const area = { left: 0, top: insets.top, right: width, bottom: height - insets.bottom };
    const addFaults = (found: string[], state = '') =>
      faults.push(...found.map(fault => `${Math.floor(width)} wide${state}: ${fault}`));
    const root = await layOut(window, () => resize(window));
    addFaults([
      ...findUnreachable(root, area),
      ...findElementFaults(root),
      ...findCoveringTexts(root),
      ...findHiddenClock(root),
    ]);
    if (!hasFields(root)) continue;
    const rootWithKeyboard = await layOut(window, () => raiseKeyboard(window));
    const lost = canType(rootWithKeyboard) ? findLostTaps(rootWithKeyboard) : [];
    addFaults(
      [...findUnreachable(rootWithKeyboard, { ...area, bottom: height - KEYBOARD }), ...lost],
      ', keyboard up',
    );
    lowerKeyboard();
  }
  return faults;
}
