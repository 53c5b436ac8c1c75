import { getLocales } from 'expo-localization';
import { useState } from 'react';
import type { Outcome } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { namibia } from '#/core/formats/currentCountry';
import { useBack } from '#/core/navigation/back';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { ApiResponse } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { startSession } from '#/core/user/session';
import type { Registration } from '../records';
import { fetchOtp, redeemCode, submitAccountInformation, verifyhOtp } from '../requests/signup';
import { SetupEmail } from '../signup/SetupEmail';
import { SetupName } from '../signup/SetupName';
import { SetupPhoneNumber } from '../signup/SetupPhoneNumber';
import { SetupReferralCode } from '../signup/SetupReferralCode';
import { EnterOTP } from '../steps/EnterOTP';
import { SetupPassword } from '../steps/SetupPassword';
import { StepFlow } from '../steps/StepFlow';
import { phoneIn } from '../userName';

const nobody: Omit<Registration, 'password' | 'user_app_country'> = {
  name: '',
  last_name: '',
  cellphone: '',
  cellphone_country_code: '',
  one_time_pin: '',
  email: '',
};

/** After a success, returns a function that shows the platform's message and then continues. */
const showMessageThen = (outcome: Outcome<ApiResponse>, next: () => void) =>
  outcome.kind === 'ok' ? () => void notify.alert('Success', outcome.data.message).then(next) : undefined;

/** Signs up in six steps. The user is already registered and signed in at the last one. */
export default function SignupContainer({ deviceCountry = namibia }: SceneParams['signup']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  // Kept here, so that a user who goes back to correct one digit doesn't have to type the whole number again.
  const [phone, setPhone] = useState(() => phoneIn(deviceCountry));
  // Ignores Back on phones and in browsers, which would discard all entries. The Back control on the screen
  // returns to the previous step.
  useBack(() => {});

  const isStillHere = useStillHere();

  /** Resolves with whether the user is registered, signed in and still on this scene. */
  const register = async (person: Omit<Registration, 'user_app_country'>) => {
    const user_app_country = getLocales()[0]?.regionCode || 'NA';
    const outcome = await dispatch(submitAccountInformation({ ...person, user_app_country }));
    if (outcome.kind !== 'ok' || !isStillHere()) return false;
    startSession(outcome.data);
    return true;
  };
  const redeem = async (code: string) => {
    const outcome = await dispatch(redeemCode(code, token));
    if (outcome.kind === 'refused' && outcome.status) return false;
    if (outcome.kind !== 'ok') return undefined;
    if (isStillHere()) await notify.alert('Success', outcome.data.message);
    return true;
  };

  return (
    <StepFlow
      colors={['#02448F', '#5BC8E5']}
      start={nobody}
      isLastFinal
      steps={[
        ({ next }) => <SetupName onNext={(name, last_name) => next({ name, last_name })} />,
        ({ next }) => (
          <SetupPhoneNumber
            phone={phone}
            onChange={setPhone}
            onNext={async sent => showMessageThen(await dispatch(fetchOtp(sent)), () => next(sent))}
          />
        ),
        ({ next, values }) => (
          <EnterOTP
            onNext={async one_time_pin =>
              showMessageThen(await dispatch(verifyhOtp(one_time_pin, values)), () => next({ one_time_pin }))
            }
            resendOTP={async () => showMessageThen(await dispatch(fetchOtp(values)), () => {})?.()}
          />
        ),
        ({ next }) => <SetupEmail onNext={email => next({ email })} />,
        ({ finish, values }) => (
          <SetupPassword
            onNext={async password => {
              // The registration worked, so show the last step even if the user has gone back a step.
              if (await register({ ...values, password })) finish();
            }}
          />
        ),
        () => <SetupReferralCode redeemCode={redeem} onNext={() => router.reset('main')} />,
      ]}
    />
  );
}
