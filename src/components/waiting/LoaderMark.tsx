import LottieView from 'lottie-react-native';
import { loaderAnimation } from '../artwork/loaderAnimation';

/** One cycle takes two seconds, whatever the document's own rate. */
const SPEED = loaderAnimation.op / loaderAnimation.fr / 2;

/** The retailer's mark, drawing itself over and over. */
export function LoaderMark({ size }: { size: number }) {
  return (
    <LottieView source={loaderAnimation} speed={SPEED} autoPlay loop style={{ width: size, height: size }} />
  );
}
