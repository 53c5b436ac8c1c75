import LottieView from 'lottie-react-native';
import { loaderAnimation } from '../artwork/loaderAnimation';

/** Makes one cycle last two seconds, whatever the length and frame rate of the animation are. */
const SPEED = loaderAnimation.op / loaderAnimation.fr / 2;

/** Orvan's mark, which draws itself again and again. */
export function LoaderMark({ size }: { size: number }) {
  return (
    <LottieView source={loaderAnimation} speed={SPEED} autoPlay loop style={{ width: size, height: size }} />
  );
}
