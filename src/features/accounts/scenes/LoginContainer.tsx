import { useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import type { TextInputRef } from '#/components/fields/TextInput';
import { Logo } from '#/components/Logo';
import { Header } from '#/components/layout/Header';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useBack } from '#/core/back';
import { AppConfig } from '#/core/config';
import { mauritius } from '#/core/currentCountry';
import { router, type SceneParams } from '#/core/router';
import { startSession } from '#/core/session';
import { useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { readLastLogin, rememberLogin } from '../lastLogin';
import { PasswordField } from '../PasswordField';
import { login } from '../slices/login';
import { UserNameFields } from '../UserNameFields';
import { emptyUserName, userNameOf } from '../userName';

const leave = () => {
  if (!router.popTo('InitialScreen')) router.replace('InitialScreen');
};

export default function LoginContainer({ deviceCountry }: SceneParams['login']) {
  const dispatch = useDispatch();
  const [userName, setUserName] = useState(() => emptyUserName(deviceCountry ?? mauritius));
  const [password, setPassword] = useState('');
  const passwordField = useRef<TextInputRef>(null);
  const isStillHere = useStillHere();
  useBack(leave);

  useEffect(() => {
    readLastLogin().then(last => setUserName(held => ({ ...held, ...last })));
  }, []);

  const username = userNameOf(userName);
  const isComplete = username !== '' && password !== '';

  const [signIn, isSigningIn] = useSubmit(async () => {
    if (!isComplete) return;
    Keyboard.dismiss();
    const version = userName.option === 'number' && { app_version: AppConfig.APP_VERSION };
    const outcome = await dispatch(login({ username, password, ...version }));
    if (outcome.kind === 'refused') setPassword('');
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    await rememberLogin(userName);
    await startSession(outcome.data);
    router.reset('main');
  });

  return (
    <View style={styles.scene}>
      <Header onBack={leave}>
        <View style={styles.logo}>
          <Logo name="orvan" width={44} height={44} />
        </View>
      </Header>
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <UserNameFields
          look="form"
          placeholders={{ number: 'Your number', email: 'Your email' }}
          userName={userName}
          onChange={setUserName}
          onSubmitEditing={() => passwordField.current?.focus()}
        />
        <PasswordField
          ref={passwordField}
          look="form"
          placeholder="Your password"
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={signIn}
        />
        <Button
          kind="plain"
          label="FORGOT YOUR PASSWORD?"
          onPress={() => router.open('ForgotPassword', { deviceCountry })}
        />
        <Button label="SIGN IN" kind="primary" disabled={!isComplete} onPress={signIn} />
        <LegalNote isMauritian={userName.phone.dialCode === `+${mauritius.dialCode}`} />
      </ScrollView>
      <SpinnerOverlay loadingStatus={isSigningIn} />
    </View>
  );
}

function LegalNote({ isMauritian }: { isMauritian: boolean }) {
  const terms = isMauritian ? AppConfig.MAU_TERMS_CONDITIONS : AppConfig.TERMS_CONDITIONS;
  const privacy = isMauritian ? AppConfig.MAU_PRIVACY_POLICY : AppConfig.PRIVACY_POLICY;
  const page = (title: string, url: string) => ({
    role: 'link' as const,
    style: styles.link,
    onPress: () => router.open('CMSPages', { title, url }),
  });
  return (
    <Text style={styles.legal}>
      {'By using Orvan APP, you agree to our\n'}
      <Text {...page('Terms of Services', terms)}>Terms of Service</Text>
      {' and our '}
      <Text {...page('Privacy Policy', privacy)}>Privacy Policy</Text>
    </Text>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: Colors.WHITE },
  logo: { flex: 1, alignItems: 'center' },
  form: { ...CommonStyles.column, gap: 12, padding: 20 },
  legal: { marginTop: 12, fontSize: 13, lineHeight: 24, textAlign: 'center', color: Colors.GREY_3 },
  link: { textDecorationLine: 'underline' },
});
