import { AccountInformation } from '#/features/accounts/legacy/AccountInformation';
import { AdditionalInformation } from '#/features/accounts/legacy/AdditionalInformation';
import { PhotoInformation } from '#/features/accounts/legacy/PhotoInformation';
import { CreateNewPassword } from '#/features/accounts/password/CreateNewPassword';
import { Phone, type Samples } from './Phone';

const ignore = () => {};

/** What no scene shows at the moment. */
const samples: Samples = {
  'A new password in one go': (
    <Phone>
      <CreateNewPassword
        showCreateNewPasswordModal
        handleCreateNewPasswordModal={ignore}
        username="selma@example.com"
      />
    </Phone>
  ),
  'Older registration: account': <AccountInformation onDone={ignore} />,
  'Older registration: about you': <AdditionalInformation onDone={ignore} />,
  'Older registration: photo': <PhotoInformation />,
};

export default samples;
