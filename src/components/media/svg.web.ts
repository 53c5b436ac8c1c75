// @ts-expect-error only React Native Web exports this, so it is missing in the types
import { unstable_createElement as createElement, StyleSheet } from 'react-native';

const shape = (tag: string) => (props: object) => createElement(tag, props);

/**
 * In browsers the bundler uses this module in place of `react-native-svg`, for our own pictures and for the
 * icons. It draws the browser's own SVG elements.
 */
export const Svg = ({ style, ...props }: { 'aria-label'?: string; style?: unknown }) =>
  createElement('svg', {
    ...props,
    // Without a label the picture is decoration, which screen readers skip.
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

// Browsers would shrink the picture beside a long text; phones don't.
const styles = StyleSheet.create({ whole: { flexShrink: 0 } });
