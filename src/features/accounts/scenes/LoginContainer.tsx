import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '#/components/Button';
import { Header } from '#/components/Header';
import { TextInput } from '#/components/TextInput';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { AppConfig } from '#/core/config';
import { router } from '#/core/router';
import { storage } from '#/core/storage';
import { useDispatch, useSlice } from '#/core/store';
import { login } from '../slices/login';

export default function LoginContainer() {
  const dispatch = useDispatch();
  const { updateAccount, updateToken } = useApp();
  const { isFetchLoginLoading } = useSlice('login');
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');

  const submit = async () => {
    const outcome = await dispatch(
      login({ username, password, app_name: AppConfig.APP_NAME, app_id: AppConfig.APP_ID }),
    );
    if (outcome.kind !== 'ok') return setPassword('');
    const { account, token } = outcome.data;
    await storage.write('account', account);
    updateAccount(account);
    await storage.write('token', token);
    updateToken(token);
    router.reset('main');
  };

  return (
    <View style={{ flex: 1, gap: 12 }}>
      <Header title="Sign in" onBack={() => router.replace('InitialScreen')} />
      <TextInput
        style={CommonStyles.textInputStyle}
        value={username}
        onChangeText={setUsername}
        aria-label="E-mail"
      />
      <TextInput
        style={CommonStyles.textInputStyle}
        value={password}
        onChangeText={setPassword}
        secureTextEntry
        aria-label="Password"
      />
      <Button label="SIGN IN" onPress={submit} busy={isFetchLoginLoading} />
    </View>
  );
}
