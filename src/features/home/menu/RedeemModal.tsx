import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { useApp } from '#/core/appContext';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { userRedeemCode } from '../slices/menu';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Takes a promo code. Hidden and shown again it still holds what was typed. */
export function RedeemModal({ visible, onClose }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [code, setCode] = useState<string | null>(null);

  const [redeem, isRedeeming] = useSubmit(async () => {
    const outcome = await dispatch(userRedeemCode({ code }, token));
    if (outcome.kind !== 'ok') return;
    setCode(null);
    onClose();
  });

  return (
    <ModalCard visible={visible} onClose={onClose} label="Redeem a code" width={0.8}>
      <Text style={styles.title}>Enter code to redeem</Text>
      <Form onSubmit={redeem} isReadyToType>
        <TextInput
          aria-label="Code"
          placeholder="Empty"
          value={code ?? ''}
          onChangeText={setCode}
          autoCorrect={false}
          style={CommonStyles.textInputStyle}
        />
      </Form>
      {isRedeeming ? (
        <Loader />
      ) : (
        <ButtonRow
          buttons={[
            { label: 'CANCEL', kind: 'outline', onPress: onClose },
            { label: 'REDEEM', kind: 'primary', onPress: redeem },
          ]}
        />
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 16, marginBottom: 12 },
});
