// @ts-expect-error only its browser version exports this, so the types don't know it
import { unstable_createElement as createElement, StyleSheet } from 'react-native';

const shape = (tag: string) => (props: object) => createElement(tag, props);

/**
 * The browser's own elements in place of `react-native-svg`, which brings a renderer along that browsers
 * don't need. The bundler puts this module there, for our own pictures and for the icons.
 */
export const Svg = ({ style, ...props }: { 'aria-label'?: string; style?: unknown }) =>
  createElement('svg', {
    ...props,
    // Without a name it is decoration, and screen readers pass over it.
    'aria-hidden': !props['aria-label'],
    style: [styles.whole, style],
  });

export const G = shape('g');
export const Path = shape('path');
export const Circle = shape('circle');
export const Ellipse = shape('ellipse');
export const Line = shape('line');
export const Polygon = shape('polygon');
export const Polyline = shape('polyline');
export const Rect = shape('rect');
export const Defs = shape('defs');
export const ClipPath = shape('clipPath');
export const LinearGradient = shape('linearGradient');
export const Stop = shape('stop');
export default Svg;

// Beside a long text browsers would make it smaller; phones don't.
const styles = StyleSheet.create({ whole: { flexShrink: 0 } });
