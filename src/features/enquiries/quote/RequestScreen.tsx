import dayjs from 'dayjs';
import { type ReactNode, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { AmountField } from '#/components/fields/AmountField';
import { DateField } from '#/components/fields/DateField';
import { Form } from '#/components/fields/Form';
import { OptionsField } from '#/components/fields/OptionsField';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';
import type { Outcome } from '#/core/data/operation';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { QuoteBidRequest, RequestKind } from '../records';
import { type Addressee, emptyRequest, problemOf, requestOf, writtenDate } from './request';

interface Props {
  addressee: Addressee;
  /** The fields of the request that name the recipient. */
  to: Partial<QuoteBidRequest>;
  post: (request: QuoteBidRequest) => Promise<Outcome<unknown>>;
  /** `intro` is shown above the fields, `choices` between the name and the message. */
  intro?: ReactNode;
  choices?: ReactNode;
  /** Called when the form is cleared: after sending, and when the user switches between quote and bid. */
  onClear?: () => void;
}

const tabs: { kind: RequestKind; name: string }[] = [
  { kind: 'QUOTE', name: 'Quotes' },
  { kind: 'BID', name: 'Bids' },
];

const options: { value: RequestKind; label: string }[] = [
  { value: 'QUOTE', label: 'Quote' },
  { value: 'BID', label: 'Bid' },
];

const start = { kind: 'QUOTE' as RequestKind, ...emptyRequest };

/** The form of a request. A quote asks for a price, a bid names one. */
export function RequestScreen({ addressee, to, post, intro, choices, onClear }: Props) {
  const { business } = useApp();
  const isStillHere = useStillHere();
  const form = useForm(start, { draft: `request/${to.business_id ?? ''}` });
  const { values, change, set, field } = form;
  const { kind } = values;
  const [isSent, setSent] = useState(false);

  /** Clears a draft that contains only dates: they are left over from the last request. */
  const begin = useEffectEvent(() => {
    const hasChoice = addressee.kind === 'matching' && addressee.hasChoice;
    if (!hasChoice && !values.name && !values.description && !values.budget) form.clear();
  });
  useLayoutEffect(begin, []);

  /** Clears the entries, but not the dates. */
  const clear = () => {
    change({ name: '', description: '', budget: '' });
    onClear?.();
  };
  const choose = (chosen: RequestKind) => {
    if (chosen === kind) return;
    change({ kind: chosen });
    clear();
  };
  const [submit, isBusy] = useSubmit(async () => {
    const problem = problemOf(kind, values, addressee);
    if (problem) return notify.alert('Error', problem);
    const outcome = await post(requestOf(kind, values, to));
    if (outcome.kind !== 'ok') return;
    clear();
    if (isStillHere()) setSent(true);
    else notify.toast('Your request has been sent.');
  }, form.key);
  const isForPage = addressee.kind === 'page';
  const date = { placeholder: 'Select', format: writtenDate };

  return (
    <Screen
      // The non-breaking space makes the header treat "Quote &" as one word.
      title={'Quote\u00a0& Bid Velmo'}
      background={Colors.APP_BACKGROUND_LIGHT}
      scrolls
      isBusy={isBusy}
      footer={<FooterButton label="Submit" onPress={submit} />}
    >
      {!isForPage && (
        <TabBar
          tabs={tabs}
          selected={tabs.find(tab => tab.kind === kind)}
          onSelect={tab => choose(tab.kind)}
        />
      )}
      {intro}
      <Form onSubmit={submit}>
        <View style={styles.fields}>
          {isForPage && (
            <OptionsField label="Please choose an option" options={options} value={kind} onChange={choose} />
          )}
          <TextField
            label="NAME YOUR REQUEST"
            placeholder="Name of Quote Request"
            autoCorrect={false}
            {...field('name')}
          />
          {choices}
          <TextField label="ADD A MESSAGE" placeholder="Add a message" multiline {...field('description')} />
          <DateField label="FROM DATE" {...date} value={values.dateFrom} onChange={set('dateFrom')} />
          <DateField
            label="TO DATE"
            {...date}
            value={values.dateTo}
            // If only the end date is chosen, the request starts today.
            onChange={dateTo => change({ dateTo, dateFrom: values.dateFrom || dayjs().format('YYYY-MM-DD') })}
          />
          {kind === 'BID' && (
            <AmountField
              label="YOUR BUDGET"
              placeholder="Budget"
              color={business.color_main_hex}
              {...field('budget')}
            />
          )}
        </View>
      </Form>
      <InfoModal
        showModal={isSent}
        handleModal={setSent}
        textHeader="Action completed successfully"
        textInfo="THANKS FOR YOUR SUBMISSION, KEEP AN EYE ON YOUR INBOX DETAILS."
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ fields: { gap: 16, padding: 20 } });
