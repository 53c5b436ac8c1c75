/*
 * Holds what the user types as a user name, either a phone number or an e-mail address, and
 * reduces it to one string on each render. That string decides whether the step can be submitted
 * and is what onNext receives.
 */
import { useState } from 'react';
import { namibia } from '#/core/formats/currentCountry';
import type { SceneParams } from '#/core/navigation/router';
import { Rise } from '../steps/Rise';
import { Step, type Submit, useStepSubmission } from '../steps/Step';
import { UserNameFields } from '../UserNameFields';
import { emptyUserName, userNameOf } from '../userName';

interface Props {
  deviceCountry: SceneParams['ForgotPassword']['deviceCountry'];
  onNext: Submit<[username: string]>;
}

/** Asks for the phone number or e-mail address of the account whose password is forgotten. */
export function SetupEmail({ deviceCountry = namibia, onNext }: Props) {
  // The device's country only sets the starting value; a later change of the prop leaves the entry
  // alone.
  const [userName, setUserName] = useState(() => emptyUserName(deviceCountry));
  const username = userNameOf(userName);
  const submission = useStepSubmission(username !== '', () => onNext(username));
  return (
    <Step heading={'Enter your email or\nnumber to begin.'} submission={submission} buttonStage={2}>
      <Rise stage={1}>
        <UserNameFields
          variant="step"
          placeholders={{ number: 'E.g. 81 234 5678', email: 'Email' }}
          userName={userName}
          onChange={setUserName}
        />
      </Rise>
    </Step>
  );
}
