import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';
import type { FieldProps } from './CustomTextInput';
import { EmailField } from './EmailField';
import { NumberField } from './NumberField';
import type { UserName } from './userName';

const options = [
  { option: 'number', label: 'Sign in with number' },
  { option: 'email', label: 'Sign in with email' },
] as const;

interface Props extends Pick<FieldProps, 'problem' | 'ref'> {
  userName: UserName;
  onChange: (userName: UserName) => void;
  variant: NonNullable<FieldProps['variant']>;
  placeholders: Record<UserName['option'], string>;
}

/** Switches between phone number and e-mail address. Each keeps its text while the other is shown. */
export function UserNameFields({ userName, onChange, variant, placeholders, ...errorProps }: Props) {
  const { business } = useApp();
  const chosen = variant === 'step' ? styles.chosenStep : { backgroundColor: business.color_main_hex };
  const { option, phone, email } = userName;
  const [wasChosen, setChosen] = useState(false);
  const field = {
    variant,
    placeholder: placeholders[option],
    // Lets phones and browsers offer the user name that they have stored with the password.
    autoComplete: 'username',
    // Focus the new field after a switch, but not when the scene opens.
    autoFocus: wasChosen,
    ...errorProps,
  } as const;
  return (
    <View style={styles.fields}>
      <View role="radiogroup" style={[styles.switch, variant === 'step' && styles.stepSwitch]}>
        {options.map(({ option: offered, label }) => {
          const isChosen = offered === option;
          const isOnDark = variant === 'form' ? isChosen : !isChosen;
          return (
            <Touchable
              key={offered}
              role="radio"
              aria-checked={isChosen}
              onPress={() => {
                setChosen(true);
                onChange({ ...userName, option: offered });
              }}
              style={[styles.option, isChosen && chosen]}
            >
              <Text style={[styles.label, isOnDark && styles.lightLabel]}>{label}</Text>
            </Touchable>
          );
        })}
      </View>
      {option === 'number' ? (
        <NumberField
          {...field}
          phone={phone}
          onChange={entered => onChange({ ...userName, phone: entered })}
        />
      ) : (
        <EmailField
          {...field}
          value={email}
          onChangeText={entered => onChange({ ...userName, email: entered })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  switch: { flexDirection: 'row', borderRadius: 100, overflow: 'hidden', backgroundColor: Colors.GREY_1 },
  stepSwitch: { backgroundColor: Colors.GREY_3 },
  option: { flex: 1, minHeight: 44, borderRadius: 100, alignItems: 'center', justifyContent: 'center' },
  chosenStep: { backgroundColor: Colors.GREY_1 },
  label: { ...CommonStyles.heeboMedium, fontSize: 14, textAlign: 'center' },
  lightLabel: { color: Colors.WHITE },
});
