import { Switch as NativeSwitch } from 'react-native';
import { useApp } from '#/core/appContext';
import { Colors } from '../theme';

interface Props {
  /** For screen readers. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** While it is on; by default the business colour. */
  color?: string;
  disabled?: boolean;
}

/** Browsers have a colour of their own for the knob of a switch that is on. */
const webKnob = { activeThumbColor: Colors.WHITE };

/** The mark alone, which is hard to hit: a `SwitchRow` takes a tap anywhere. */
export function Switch({ label, value, onChange, color, disabled }: Props) {
  const { business } = useApp();
  return (
    <NativeSwitch
      aria-label={label}
      value={value}
      disabled={disabled}
      onValueChange={onChange}
      trackColor={{ true: color ?? business.color_main_hex, false: Colors.GROUND }}
      thumbColor={Colors.WHITE}
      {...webKnob}
    />
  );
}
