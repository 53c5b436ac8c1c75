import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { router, type SceneParams } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { SetupEmail } from '../password/SetupEmail';
import type { NewPasswordRequest } from '../records';
import { forgotPassword, updateNewPassword } from '../slices/login';
import { EnterOTP } from '../steps/EnterOTP';
import { SetupPassword } from '../steps/SetupPassword';
import { StepFlow } from '../steps/StepFlow';

/** Resets a forgotten password. The platform checks the one-time code only together with the new password. */
export default function ForgotPasswordContainer({ deviceCountry }: SceneParams['ForgotPassword']) {
  const dispatch = useDispatch();

  const sendCode = async (username: string) => {
    const outcome = await dispatch(forgotPassword(username));
    if (outcome.kind === 'ok') notify.toast(outcome.data.message);
    return outcome.kind === 'ok';
  };

  const changePassword = async (request: NewPasswordRequest) => {
    const outcome = await dispatch(updateNewPassword(request));
    if (outcome.kind !== 'ok') return;
    notify.toast(outcome.data.message);
    return router.pop;
  };

  return (
    <StepFlow
      colors={[Colors.PRIMARY_COLOR, Colors.PRIMARY_COLOR_DARK]}
      start={{ username: '', otp: '' }}
      steps={[
        ({ next }) => (
          <SetupEmail
            deviceCountry={deviceCountry}
            onNext={async username => ((await sendCode(username)) ? () => next({ username }) : undefined)}
          />
        ),
        ({ next, values }) => (
          <EnterOTP onNext={otp => next({ otp })} resendOTP={() => sendCode(values.username)} />
        ),
        ({ values }) => <SetupPassword onNext={password => changePassword({ ...values, password })} />,
      ]}
    />
  );
}
