import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Button } from '#/components/Button';

interface Props {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function NextButton({ title, style, ...button }: Props) {
  return <Button {...button} label={title} icon={ArrowRight} style={[styles.pill, style]} />;
}

const styles = StyleSheet.create({ pill: { minWidth: 200, alignSelf: 'center' } });
