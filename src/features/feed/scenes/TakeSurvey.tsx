import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { NoticeCard } from '#/components/dialogs/NoticeCard';
import { Form } from '#/components/fields/Form';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { withAdvice } from '#/core/data/showFailure';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { report } from '#/core/notices/report';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import { readBase64 } from '#/device/files';
import { Reward } from '../post/Querls';
import type { FeedSurvey } from '../records';
import { answerSurvey } from '../requests/survey';
import { type Answers, fieldsOf, isComplete } from '../survey/answers';
import { Question } from '../survey/Question';

const nothing: Answers = { texts: {}, files: {}, chosen: {} };

/** The survey of a post. Answering it earns coins. */
export default function TakeSurvey({ data: survey }: { data: FeedSurvey }) {
  const { id, name, surveyType, surveyImageUrl, rewardAmount, premiumRewardAmount, questions } = survey;
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const isStillHere = useStillHere();
  const { key, values: answers, change, clear } = useDraft(`survey/${id}`, nothing);
  /** The platform's thank-you message, which may be empty; undefined until the answers are sent. */
  const [thanks, setThanks] = useState<string>();
  const [isThanking, setThanking] = useState(false);
  // The answers stay visible behind the message, so clear them only when the user leaves.
  useEffect(() => (thanks === undefined ? undefined : clear), [thanks, clear]);

  const [submit, isSending] = useSubmit(async () => {
    const fields = await fieldsOf(survey, answers, readBase64).catch(failure => {
      report(failure, { operation: 'read what answers a survey' });
      notify.alert(
        'Error',
        "A file can't be opened, so nothing was sent. Please remove it and add it again.",
      );
    });
    if (!fields) return;
    const outcome = await dispatch(answerSurvey(id, fields, token));
    if (outcome.kind === 'ok' && isStillHere()) {
      setThanks(outcome.data);
      setThanking(true);
    } else if (outcome.kind === 'ok') {
      clear();
      notify.toast(outcome.data || 'Thanks for taking this survey.');
    }
    if (outcome.kind === 'failed')
      notify.alert(
        'Error',
        withAdvice(
          outcome,
          'Your answers may have been sent. Please wait a day for your Querl$ before you send them again.',
        ),
      );
  }, key);

  const leave = () => {
    setThanking(false);
    router.pop();
  };
  const isReady = isComplete(survey, answers);
  return (
    <Screen title={`Easy Querl$ ${surveyType}`} scrolls isBusy={isSending}>
      <View>
        <Picture source={surveyImageUrl} subject="listing" style={styles.picture} />
        <View style={styles.rewards}>
          <Reward text={`Earn  ${rewardAmount}`} />
          {isPremiumAccount(account) && <Reward text={`Premium earns you extra +${premiumRewardAmount}`} />}
        </View>
      </View>
      <View style={styles.body}>
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        {/* Return doesn't submit: answers are sent only once, and more questions may follow the text field. */}
        <Form>
          {questions.map((question, index) => (
            <Question
              key={question.id}
              number={index + 1}
              question={question}
              answers={answers}
              onChange={(key, next) =>
                change(current => ({
                  [key]: { ...current[key], [question.id]: next(current[key][question.id]) },
                }))
              }
            />
          ))}
        </Form>
        <Button label="SUBMIT" kind="primary" disabled={!isReady} onPress={submit} />
      </View>
      <NoticeCard
        visible={isThanking}
        onClose={() => setThanking(false)}
        heading="CONGRATULATIONS VELMO!"
        message={
          thanks ||
          `Thanks for taking this survey.\n\nYou just earned ${rewardAmount} Querl$!\n\nQuerl$ are paid out within 24 Hours after approval`
        }
        emphasis="heading"
        buttons={[{ label: 'DONE', onPress: leave }]}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  picture: { height: 200 },
  rewards: { position: 'absolute', right: 12, bottom: 15, gap: 6 },
  body: { gap: 24, padding: 16 },
  name: { ...CommonStyles.heeboBold, fontSize: 20, lineHeight: 27 },
});
