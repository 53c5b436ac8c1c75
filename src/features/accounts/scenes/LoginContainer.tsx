import { useEffect, useEffectEvent } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { Logo } from '#/components/Logo';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { mauritius } from '#/core/formats/currentCountry';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { useBack } from '#/core/navigation/back';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { AppConfig } from '#/core/platform/config';
import { startSession } from '#/core/user/session';
import { readLastLogin, rememberLogin } from '../lastLogin';
import { PasswordField } from '../PasswordField';
import { login } from '../slices/login';
import { UserNameFields } from '../UserNameFields';
import { emptyUserName, type UserName, userNameOf } from '../userName';

interface Entries {
  userName: UserName;
  password: string;
}

const check = ({ userName, password }: Entries) => ({
  userName: userNameOf(userName) ? '' : missing(userName),
  password: password ? '' : 'Please enter your password',
});

function missing({ option, email }: UserName): string {
  const isWrong = option === 'email' && email;
  return isWrong ? 'Invalid email address' : `Please enter your ${option}`;
}

const leave = () => {
  if (!router.popTo('InitialScreen')) router.replace('InitialScreen');
};

export default function LoginContainer({ deviceCountry }: SceneParams['login']) {
  const dispatch = useDispatch();
  const form = useForm<Entries>(
    { userName: emptyUserName(deviceCountry ?? mauritius), password: '' },
    { check },
  );
  const { userName, password } = form.values;
  const isStillHere = useStillHere();
  useBack(leave);

  const fillIn = useEffectEvent((last: Partial<UserName>) => {
    // On a slow phone the user may be typing already.
    if (!form.isChanged) form.change({ userName: { ...userName, ...last } });
  });
  useEffect(() => {
    readLastLogin().then(fillIn);
  }, []);

  const [signIn, isSigningIn] = useSubmit(async () => {
    if (!form.validate()) return;
    const version = userName.option === 'number' && { app_version: AppConfig.APP_VERSION };
    const outcome = await dispatch(login({ username: userNameOf(userName), password, ...version }));
    if (outcome.kind === 'refused' && outcome.status) form.change({ password: '' });
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    rememberLogin(userName);
    startSession(outcome.data);
    router.reset('main');
  });

  return (
    <Screen
      header={
        <Header onBack={leave}>
          <View style={styles.logo}>
            <Logo name="orvan" width={44} height={44} />
          </View>
        </Header>
      }
      scrolls
      isBusy={isSigningIn}
      contentStyle={styles.form}
    >
      <Form onSubmit={signIn} isQuick isReadyToType>
        <UserNameFields
          variant="form"
          placeholders={{ number: 'Your number', email: 'Your email' }}
          userName={userName}
          onChange={form.set('userName')}
          {...form.errorProps('userName')}
        />
        <PasswordField variant="form" placeholder="Your password" {...form.field('password')} />
      </Form>
      <Button
        kind="plain"
        label="FORGOT YOUR PASSWORD?"
        onPress={() => router.open('ForgotPassword', { deviceCountry })}
      />
      <Button label="SIGN IN" kind="primary" disabled={!userNameOf(userName) || !password} onPress={signIn} />
      <LegalNote isMauritian={userName.phone.dialCode === `+${mauritius.dialCode}`} />
    </Screen>
  );
}

function LegalNote({ isMauritian }: { isMauritian: boolean }) {
  const terms = isMauritian ? AppConfig.MAU_TERMS_CONDITIONS : AppConfig.TERMS_CONDITIONS;
  const privacy = isMauritian ? AppConfig.MAU_PRIVACY_POLICY : AppConfig.PRIVACY_POLICY;
  const page = (title: string, url: string) => ({
    role: 'link' as const,
    style: styles.link,
    // In browsers the Return key opens a link only if it has an `href`.
    href: url,
    onPress: (event: GestureResponderEvent) => {
      event.preventDefault();
      router.open('CMSPages', { title, url });
    },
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
  logo: { flex: 1, alignItems: 'center' },
  form: { gap: 12, padding: 20 },
  legal: { marginTop: 12, fontSize: 13, lineHeight: 24, textAlign: 'center', color: Colors.GREY_3 },
  link: { textDecorationLine: 'underline' },
});
