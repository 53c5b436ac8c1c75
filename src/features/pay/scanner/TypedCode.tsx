import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { TextInput } from '#/components/fields/TextInput';
import { Colors } from '#/components/theme';

/** A field to type the code, for browsers: a computer's camera, if there is one, faces the user. */
export function TypedCode({ onCode }: { onCode: (code: string) => void }) {
  const [code, setCode] = useState('');
  const submit = () => {
    if (code) onCode(code);
  };
  return (
    <View style={styles.bar}>
      <TextInput
        aria-label="Code"
        placeholder="Or type the code"
        value={code}
        onChangeText={setCode}
        onSubmitEditing={submit}
        autoCapitalize="none"
        autoCorrect={false}
        style={styles.input}
      />
      <Button label="OK" kind="accent" disabled={!code} onPress={submit} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 8, padding: 12 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    fontSize: 16,
    backgroundColor: Colors.WHITE,
  },
});
