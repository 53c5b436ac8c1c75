import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { UnsentPhoto } from '#/components/media/UnsentPhoto';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { app } from '#/core/user/app';
import { useApp } from '#/core/user/appContext';
import { keepAccount } from '#/core/user/session';
import type { ProfilePicture } from '#/features/accounts';
import { usePhotoChoice } from '#/features/accounts/widgets';
import { updatePhotoInformation } from '../slices/editProfile';

const nothing = {};

/** Saves a new photo at once. The other fields of the profile are saved separately, by their own button. */
export function ProfilePhoto() {
  const dispatch = useDispatch();
  const choosePhoto = usePhotoChoice();
  const { account, token, updateRefresh } = useApp();
  const { key, values, change: keep, clear } = useDraft<{ unsent?: ProfilePicture }>('photo', nothing);
  const { unsent } = values;
  const [send, isSending] = useSubmit(async (chosen: ProfilePicture) => {
    if (!account) return;
    keep({ unsent: chosen });
    const outcome = await dispatch(updatePhotoInformation(account.id, chosen.data, token));
    const now = app.get();
    if (outcome.kind !== 'ok' || !now.account) return;
    clear();
    // Other fields of the account may have been saved in the meantime.
    await keepAccount({ ...now.account, ...outcome.data.user });
    updateRefresh(!now.refresh);
    notify.toast('Photo successfully changed');
  }, key);
  const [choose, isChoosing] = useSubmit(async () => {
    const chosen = await choosePhoto();
    if (chosen) await send(chosen);
  });
  const isChanging = isSending || isChoosing;
  return (
    <View>
      <Touchable
        aria-label="Change photo"
        aria-busy={isChanging}
        disabled={isChanging}
        onPress={choose}
        style={styles.photo}
      >
        <Picture
          source={unsent?.uri ?? account?.image_name}
          transformation="w_auto"
          subject="profile"
          round={SIZE}
        />
        <View style={styles.waiting}>
          <SpinnerOverlay loadingStatus={isChanging} />
        </View>
        <View style={styles.edit}>
          <Pencil size={16} color={Colors.BLACK} />
        </View>
      </Touchable>
      {unsent && !isChanging && <UnsentPhoto onRetry={() => send(unsent)} onRemove={clear} />}
    </View>
  );
}

const SIZE = 100;

const styles = StyleSheet.create({
  photo: { alignSelf: 'center', width: SIZE, height: SIZE },
  waiting: { ...StyleSheet.absoluteFill, borderRadius: SIZE / 2, overflow: 'hidden', pointerEvents: 'none' },
  edit: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
});
