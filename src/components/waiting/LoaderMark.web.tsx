import { ORVAN_FIELD, ORVAN_RED, orvanPath } from '../artwork/orvanMark';

const timing = {
  // Skips the start, where nothing of the mark is drawn yet.
  begin: '-0.4s',
  dur: '2s',
  repeatCount: 'indefinite',
  keyTimes: '0; 0.1; 0.5; 0.65; 0.9; 1',
  calcMode: 'spline',
  keySplines: '0 0 1 1; 0.5 0 0.5 1; 0 0 1 1; 0.5 0 0.5 1; 0 0 1 1',
};

/**
 * An SVG animation, which needs neither a Lottie player nor the main thread. A broad line runs along
 * the outline, from its middle to both sides and back, and is clipped to the inside of the mark.
 */
export function LoaderMark({ size }: { size: number }) {
  return (
    <svg width={size} height={size} viewBox={`0 0 ${ORVAN_FIELD.width} ${ORVAN_FIELD.height}`} aria-hidden>
      <clipPath id="orvan-mark">
        <path d={orvanPath} />
      </clipPath>
      <path
        d={orvanPath}
        clipPath="url(#orvan-mark)"
        pathLength={100}
        fill="none"
        stroke={ORVAN_RED}
        strokeWidth={90}
        strokeDasharray="0 100"
      >
        <animate
          attributeName="stroke-dasharray"
          values="0 100; 0 100; 100 0; 100 0; 0 100; 0 100"
          {...timing}
        />
        <animate attributeName="stroke-dashoffset" values="-50; -50; 0; 0; -50; -50" {...timing} />
      </path>
    </svg>
  );
}
