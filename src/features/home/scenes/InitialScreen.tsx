import { View } from 'react-native';
import { Button } from '#/components/Button';
import { router } from '#/core/router';

export default function InitialScreen() {
  return (
    <View style={{ flex: 1, justifyContent: 'center', gap: 12, padding: 30 }}>
      <Button label="SIGN IN" onPress={() => router.open('login')} />
    </View>
  );
}
