import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useState } from 'react';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Colors } from '#/components/theme';
import { CustomTextInput, type FieldProps } from './CustomTextInput';

interface Props extends Omit<FieldProps, 'action' | 'secureTextEntry'> {
  /** The labels of the button that shows and hides the password. By default the button is an eye icon. */
  words?: [show: string, hide: string];
}

/** A password field with a button that shows the hidden text. */
export function PasswordField({ words, ...field }: Props) {
  const [isHidden, setHidden] = useState(true);
  const toggle = () => setHidden(!isHidden);
  const eye = Boolean(field.value) && (
    <IconButton
      icon={isHidden ? Eye : EyeOff}
      label={isHidden ? 'Show password' : 'Hide password'}
      size={20}
      onPress={toggle}
    />
  );
  return (
    <CustomTextInput
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="current-password"
      {...field}
      secureTextEntry={isHidden}
      action={
        words ? (
          <Button
            kind="plain"
            label={words[isHidden ? 0 : 1]}
            color={field.variant === 'form' ? undefined : Colors.WHITE}
            onPress={toggle}
          />
        ) : (
          eye
        )
      }
    />
  );
}
