import { Switch as NativeSwitch } from 'react-native';
import { useApp } from '#/core/user/appContext';
import { Colors } from '../theme';

interface Props {
  /** For screen readers. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** The colour of a switch that is on; by default the business colour. */
  color?: string;
  disabled?: boolean;
}

/** In browsers `thumbColor` doesn't apply to a switch that is on: this prop does. */
const webKnob = { activeThumbColor: Colors.WHITE };

/** Only the switch itself, which is hard to hit. In a `SwitchRow` a tap anywhere toggles it. */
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
