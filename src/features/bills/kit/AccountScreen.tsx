import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import type { Dispatch, Outcome } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { Token } from '#/core/platform/api';
import { useApp } from '#/core/user/appContext';
import type { AccountResponse } from '../records';
import type { GetHistory } from './AccountHistoryModal';
import { NumberField } from './NumberField';

/** A supplier who identifies customers by the number of a meter or smart card. */
export interface Supplier<Account> {
  title: string;
  /** The label of the number field. */
  label: string;
  placeholder: string;
  getAccount: (
    token: Token,
    number: string,
  ) => (dispatch: Dispatch) => Promise<Outcome<AccountResponse<Account>>>;
  getHistory: GetHistory;
  /** Keeps the number in the field for when the user returns to change the account. */
  keepsNumber?: boolean;
}

export interface Found<Account> {
  account: Account;
  /** The number that the user entered. */
  number: string;
  /** Loads the account again. */
  refresh: () => void;
  isRefreshing: boolean;
  /** Returns to the number field. */
  onChange: () => void;
}

interface Props<Account> {
  supplier: Supplier<Account>;
  /** Renders what can be paid for the account. */
  children: (found: Found<Account>) => ReactNode;
}

/** Asks for the customer's number, then renders `children` with the account. */
export function AccountScreen<Account>({ supplier, children }: Props<Account>) {
  const { title, label, placeholder, getAccount, getHistory, keepsNumber = false } = supplier;
  const dispatch = useDispatch();
  const { token } = useApp();
  const isStillHere = useStillHere();
  const [number, setNumber] = useState('');
  const [found, setFound] = useState<{ account: Account; number: string } | null>(null);

  const [lookUp, isLookingUp] = useSubmit(async (number: string) => {
    if (!number) return;
    const outcome = await dispatch(getAccount(token, number));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    const account = outcome.data.data.data;
    if (account) setFound({ account, number });
    else notify.toast('No account info available. Please try again!');
    if (!keepsNumber) setNumber('');
  });

  if (found) {
    return children({
      ...found,
      refresh: () => lookUp(found.number),
      isRefreshing: isLookingUp,
      onChange: () => setFound(null),
    });
  }
  const submit = () => lookUp(number);
  return (
    <Screen
      title={title}
      plain
      scrolls
      isBusy={isLookingUp}
      contentStyle={styles.form}
      footer={<FooterButton label="SUBMIT" disabled={!number} onPress={submit} />}
    >
      <Form onSubmit={submit} isReadyToType>
        <NumberField
          label={label}
          placeholder={placeholder}
          value={number}
          onChangeText={setNumber}
          getHistory={getHistory}
        />
      </Form>
    </Screen>
  );
}

const styles = StyleSheet.create({ form: { padding: 20 } });
