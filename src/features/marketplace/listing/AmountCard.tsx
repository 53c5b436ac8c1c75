import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { AmountField } from '#/components/fields/AmountField';
import { Form } from '#/components/fields/Form';
import type { Icon } from '#/components/IconButton';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useForm } from '#/core/forms/useForm';
import { useApp } from '#/core/user/appContext';

interface Props {
  title: string;
  label: string;
  /** Replaces the currency beside the amount. */
  icon?: Icon;
  /** Helps to decide on the amount, for example by the highest bid. */
  hint: string;
  /** Why the entry can't be sent; empty if it can. */
  check: (text: string) => string;
  /** The label of the submit button. */
  confirm: string;
  /** Resolves with true if the entry can be cleared. */
  onConfirm: (text: string) => Promise<boolean>;
  isBusy: boolean;
  onClose: () => void;
}

/** Asks for one number: a bid, or how many tickets. */
export function AmountCard({ title, label, icon, hint, check, confirm, onConfirm, isBusy, onClose }: Props) {
  const { business } = useApp();
  const form = useForm({ amount: '' }, { check: ({ amount }) => ({ amount: check(amount) }) });
  const send = async () => {
    if (form.validate() && (await onConfirm(form.values.amount))) form.clear();
  };
  return (
    <ModalCard visible onClose={onClose} label={title} width={0.85}>
      <Form onSubmit={send} isReadyToType>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text aria-live="polite" style={styles.hint}>
          {hint}
        </Text>
        <View style={styles.field}>
          <AmountField
            label={label}
            placeholder="0"
            icon={icon}
            inputMode={icon ? 'numeric' : 'decimal'}
            color={business.color_main_hex}
            {...form.field('amount')}
          />
        </View>
      </Form>
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', onPress: onClose },
          { label: confirm, kind: 'primary', busy: isBusy, onPress: send },
        ]}
      />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  field: { alignSelf: 'stretch' },
  title: { ...CommonStyles.heeboBold, fontSize: 18 },
  hint: { marginTop: 4, marginBottom: 16, fontSize: 14, textAlign: 'center' },
});
