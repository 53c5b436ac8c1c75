import { getLocales } from 'expo-localization';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';
import type { ApiResponse } from '#/core/records';
import { router, type SceneParams } from '#/core/router';
import { startSession } from '#/core/session';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import type { PhoneNumber, Registration } from '../records';
import { SetupEmail } from '../signup/SetupEmail';
import { SetupName } from '../signup/SetupName';
import { SetupPhoneNumber } from '../signup/SetupPhoneNumber';
import { SetupReferralCode } from '../signup/SetupReferralCode';
import { fetchOtp, redeemCode, submitAccountInformation, verifyhOtp } from '../slices/signup';
import { EnterOTP } from '../steps/EnterOTP';
import { SetupPassword } from '../steps/SetupPassword';
import { StepFlow } from '../steps/StepFlow';

const nobody: Omit<Registration, 'password' | 'user_app_country'> = {
  name: '',
  last_name: '',
  cellphone: '',
  cellphone_country_code: '',
  one_time_pin: '',
  email: '',
};

/** Tells of a success in the platform's words, and waits until they are read. Failures have been told already. */
async function confirm(outcome?: Outcome<ApiResponse>): Promise<boolean> {
  if (outcome?.kind !== 'ok') return false;
  await notify.alert('Success', outcome.data.message);
  return true;
}

/** Six questions, the last of them to a user who is registered and signed in. */
export default function SignupContainer({ deviceCountry }: SceneParams['signup']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  // Only the control on the screen leads back: the phone's button would throw away what was entered.
  useBack(() => {});

  const [send, isSending] = useSubmit((phone: PhoneNumber) => dispatch(fetchOtp(phone)));
  const sendCode = async (phone: PhoneNumber) => confirm(await send(phone));
  const [verify, isVerifying] = useSubmit((otp: string, phone: PhoneNumber) =>
    dispatch(verifyhOtp(otp, phone)),
  );

  const [register, isRegistering] = useSubmit(async (person: Omit<Registration, 'user_app_country'>) => {
    const user_app_country = getLocales()[0]?.regionCode || 'NA';
    const outcome = await dispatch(submitAccountInformation({ ...person, user_app_country }));
    if (outcome.kind === 'ok') await startSession(outcome.data);
    return outcome.kind === 'ok';
  });

  return (
    <StepFlow
      colors={['#02448F', '#5BC8E5']}
      isLoading={isSending || isVerifying || isRegistering}
      start={nobody}
      isLastFinal
      steps={[
        ({ next }) => <SetupName onNext={(name, last_name) => next({ name, last_name })} />,
        ({ next }) => (
          <SetupPhoneNumber
            deviceCountry={deviceCountry}
            onNext={async phone => (await sendCode(phone)) && next(phone)}
          />
        ),
        ({ next, values }) => (
          <EnterOTP
            onNext={async one_time_pin =>
              (await confirm(await verify(one_time_pin, values))) && next({ one_time_pin })
            }
            resendOTP={() => sendCode(values)}
          />
        ),
        ({ next }) => <SetupEmail onNext={email => next({ email })} />,
        ({ next, values }) => (
          <SetupPassword onNext={async password => (await register({ ...values, password })) && next()} />
        ),
        () => (
          <SetupReferralCode
            redeemCode={async code => confirm(await dispatch(redeemCode(code, token)))}
            onNext={() => router.reset('main')}
          />
        ),
      ]}
    />
  );
}
