import { act, screen } from '@testing-library/react-native';
import { StyleSheet, type ViewStyle } from 'react-native';
import {
  Align,
  Direction,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';
import type { Window } from './device';
import { measureText, type Run } from './texts';

/** A native element, as React renders it. */
export interface Drawn {
  type: string;
  // biome-ignore lint/suspicious/noExplicitAny: each element has its own props
  props: Record<string, any>;
  children: (Drawn | string)[] | null;
}

export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The position of an element in the window. */
export interface Box {
  drawn: Drawn;
  style: ViewStyle;
  left: number;
  top: number;
  width: number;
  height: number;
  /** Its width in the row, including its margins. */
  span: number;
  /** The area inside its padding. */
  content: Area;
  children: Box[];
}

const keywords: Record<string, object> = {
  alignContent: Align,
  alignItems: Align,
  alignSelf: Align,
  display: Display,
  flexDirection: FlexDirection,
  flexWrap: Wrap,
  justifyContent: Justify,
  overflow: Overflow,
  position: PositionType,
};

/** "flex-start" is called FlexStart in the layout engine. */
const engineName = (name: string) => name.replace(/(?:^|-)(\w)/g, (_, letter) => letter.toUpperCase());

/** Passes a style to React Native's layout engine, and leaves out colours and the like. */
function apply(node: Node, style: ViewStyle) {
  const engine = node as unknown as Record<string, ((...values: unknown[]) => void) | undefined>;
  for (const [key, value] of Object.entries(style)) {
    if (value === undefined || value === null) continue;
    const name = engineName(key);
    const [, space, side = ''] = /^(Margin|Padding|Border)(.*?)(?:Width)?$/.exec(name) ?? [];
    const keyword = keywords[key] && Reflect.get(keywords[key], engineName(value));
    if (keyword !== undefined) engine[key === 'position' ? 'setPositionType' : `set${name}`]?.(keyword);
    else if (name in Edge) engine.setPosition?.(Reflect.get(Edge, name), value);
    else if (name.endsWith('Gap')) engine.setGap?.(Reflect.get(Gutter, name.slice(0, -3) || 'All'), value);
    else if (!space) engine[`set${name}`]?.(value);
    else if ((side || 'All') in Edge) engine[`set${space}`]?.(Reflect.get(Edge, side || 'All'), value);
  }
}

const elements = (children: Drawn['children']) => (children ?? []).filter(child => typeof child !== 'string');

export function runsOf({ props, children }: Drawn, outer: object = {}): Run[] {
  const style = { ...outer, ...StyleSheet.flatten(props.style) };
  return (children ?? []).flatMap(child =>
    typeof child === 'string' ? { text: child, style } : runsOf(child, style),
  );
}

/** Adds the styles of React Native's scroll view, which its version for tests leaves out. */
function scrollParts({ props, children }: Drawn): [ViewStyle, Drawn[]] {
  const flexDirection = props.horizontal ? 'row' : 'column';
  const base: ViewStyle = { flexGrow: 1, flexShrink: 1, flexDirection, overflow: 'scroll' };
  const style = [{ flexDirection }, props.contentContainerStyle];
  const [content] = elements(children).slice(-1);
  return [
    { ...base, ...StyleSheet.flatten(props.style) },
    content ? [{ ...content, props: { ...content.props, style } }] : [],
  ];
}

/** Sizes of native elements that define their own. */
const ownSizes: Record<string, ViewStyle> = { AndroidSwitch: { width: 47, height: 27 } };

const loading = loadYoga().then(yoga => {
  const config = yoga.Config.create();
  config.setErrata(Errata.All);
  return { yoga, config };
});

type Engine = Awaited<typeof loading>;
type Place = (left: number, top: number) => Box;

/** Creates the engine's node for an element, and a function that reads its position after the layout. */
function build(engine: Engine, drawn: Drawn): [Node, Place] {
  const { type, props } = drawn;
  const node = engine.yoga.Node.create(engine.config);
  const [style, children] =
    type === 'RCTScrollView'
      ? scrollParts(drawn)
      : [{ ...ownSizes[type], ...StyleSheet.flatten(props.style) }, elements(drawn.children)];
  apply(node, style);

  const isText = type === 'Text';
  const isLeaf = isText || type === 'TextInput' || type.startsWith('RNSVG');
  if (isText || type === 'TextInput') {
    const runs = isText ? runsOf(drawn) : [{ text: props.value || ' ', style }];
    node.setMeasureFunc(width => measureText(runs, width || Number.POSITIVE_INFINITY, props.numberOfLines));
  }
  const parts = isLeaf ? [] : children.map(child => build(engine, child));
  for (const [index, [child]] of parts.entries()) node.insertChild(child, index);

  const place: Place = (left, top) => {
    const { left: x, top: y, width, height } = node.getComputedLayout();
    const at = { left: left + x, top: top + y };
    const inside = (edge: Edge) => node.getComputedPadding(edge) + node.getComputedBorder(edge);
    return {
      drawn,
      style,
      ...at,
      width,
      height,
      span: width + node.getComputedMargin(Edge.Left) + node.getComputedMargin(Edge.Right),
      content: {
        left: at.left + inside(Edge.Left),
        top: at.top + inside(Edge.Top),
        right: at.left + width - inside(Edge.Right),
        bottom: at.top + height - inside(Edge.Bottom),
      },
      children: parts.map(([, placePart]) => placePart(at.left, at.top)),
    };
  };
  return [node, place];
}

const knownLayouts = new Map<string, { onLayout: unknown; layout: string }>();

/** Calls `onLayout` of the elements whose position has changed. Returns true if there were any. */
function callOnLayout({ drawn, left, top, width, height, children }: Box, x = 0, y = 0, path = ''): boolean {
  const layout = { x: left - x, y: top - y, width, height };
  const { onLayout } = drawn.props;
  const news = { onLayout, layout: JSON.stringify(layout) };
  const last = knownLayouts.get(path);
  const isNews = onLayout && (last?.onLayout !== onLayout || last?.layout !== news.layout);
  if (isNews) {
    knownLayouts.set(path, news);
    onLayout({ nativeEvent: { layout }, persist() {} });
  }
  return children
    .map((child, index) => callOnLayout(child, left, top, `${path} ${index}`))
    .reduce((one, other) => one || other, Boolean(isNews));
}

const MOST_ROUNDS = 10;

/** Changes something on the phone, then calculates the layout of its screen. */
export async function layOut({ width, height, scale }: Window, happen: () => void): Promise<Box> {
  const engine = await loading;
  engine.config.setPointScaleFactor(scale);
  await act(async () => happen());
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const [node, place] = build(engine, screen.toJSON() as Drawn);
    node.setWidth(width);
    node.setHeight(height);
    node.calculateLayout(undefined, undefined, Direction.LTR);
    const root = place(0, 0);
    node.freeRecursive();
    let isNews = false;
    await act(async () => {
      isNews = callOnLayout(root);
    });
    if (!isNews) return root;
  }
  throw new Error('The layout never stops changing');
}
