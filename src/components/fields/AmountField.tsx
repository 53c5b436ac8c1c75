import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/user/appContext';
import type { Icon } from '../IconButton';
import { TapArea } from '../TapArea';
import { Text } from '../Text';
import { Colors, CommonStyles } from '../theme';
import { Field } from './Field';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';

interface Props extends Pick<TextInputProps, 'placeholder' | 'inputMode' | 'onChangeText'> {
  label: string;
  value: string;
  color: string;
  /** An icon or a text instead of the currency. */
  icon?: Icon;
  unit?: string;
  /** Why the amount can't be sent. */
  problem?: string;
  ref?: Ref<TextInputRef>;
}

/** An amount in the user's currency; read-only without `onChangeText`. */
export function AmountField({
  label,
  color,
  icon: Picture,
  unit,
  problem,
  onChangeText,
  ref,
  ...props
}: Props) {
  const { selectedCountry } = useApp();
  const input = useRef<TextInputRef>(null);
  useImperativeHandle(ref, () => input.current as TextInputRef, []);
  return (
    <Field label={label} problem={problem}>
      <View style={[styles.box, { borderColor: color }]}>
        <TapArea onPress={() => input.current?.focus()} style={[styles.currency, { backgroundColor: color }]}>
          {Picture ? (
            <Picture size={24} color={Colors.WHITE} />
          ) : (
            <Text style={styles.symbol}>{unit ?? selectedCountry?.currency_symbol}</Text>
          )}
        </TapArea>
        <TextInput
          ref={input}
          placeholder="None"
          inputMode="decimal"
          {...props}
          onChangeText={onChangeText}
          readOnly={!onChangeText}
          style={[styles.input, !onChangeText && styles.fixed]}
        />
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1.5,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  currency: {
    alignSelf: 'stretch',
    minWidth: 56,
    paddingHorizontal: 14,
    borderTopLeftRadius: 8,
    borderBottomLeftRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  symbol: { ...CommonStyles.heeboMedium, fontSize: 16, color: Colors.WHITE },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingHorizontal: 14,
    borderTopRightRadius: 8,
    borderBottomRightRadius: 8,
    fontSize: 20,
  },
  fixed: { backgroundColor: Colors.GREY_1 },
});
