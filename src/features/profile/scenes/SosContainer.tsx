import ArrowRight from 'lucide-react-native/icons/arrow-right';
import HeartPulse from 'lucide-react-native/icons/heart-pulse';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useSearch } from '#/components/fields/useSearch';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { useFrame } from '#/components/layout/useFrame';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useReturn } from '#/core/navigation/useReturn';
import { isOff } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { RescueFriendModal } from '../medical/RescueFriendModal';
import { getSosUserAccess } from '../slices/sos';
import { alarm } from '../sos/alarm';
import { PanicButton } from '../sos/PanicButton';
import { ProgressBar } from '../sos/ProgressBar';
import { accuracyInPercent, followPlace, place } from '../sos/place';
import { SosPremiumUserInfoModal } from '../sos/SosPremiumUserInfoModal';
import { WatchServices } from '../sos/WatchServices';

const panic = { name: 'Panic Button' };
const watch = { name: 'Neighborhood Watch' };
const tabs = [panic, watch];

const LOW = 700;

const steps = [
  'Tap and hold one of the SOS\nservices below to activate it',
  'Hold the button for 5 seconds.',
  'When the button turns red, let go.',
];

/** The SOS scene. Only a clear "no" from the platform blocks the alarm, not a slow or failed check. */
export default function SosContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { phase } = useSyncExternalStore(alarm.subscribe, alarm.get, alarm.get);
  const [tab, setTab] = useState(panic);
  const search = useSearch();
  const [modal, setModal] = useState<'medical' | 'noAccess' | null>(null);
  const close = () => setModal(null);

  // Check access again when the user returns or becomes a member. An earlier "no" doesn't count then.
  const [turn, setTurn] = useState(1);
  const checkAccessAgain = () => {
    setTurn(current => current + 1);
    setModal(shown => (shown === 'noAccess' ? null : shown));
  };
  useReturn(checkAccessAgain);
  useReloadOnChange(['membership'], checkAccessAgain);
  const { data: access } = useLoad(() => dispatch(getSosUserAccess(token)), turn);
  const showNoAccess = access && isOff(access.data) ? () => setModal('noAccess') : undefined;

  useEffect(followPlace, []);

  const select = (chosen: typeof panic) => {
    if (showNoAccess && chosen !== panic) return showNoAccess();
    setTab(chosen);
    search.close();
  };

  // On a low screen the button comes first, so that it is visible without scrolling.
  const isLow = useFrame().height < LOW;
  const button = <PanicButton onRefused={showNoAccess} />;

  return (
    <>
      <Screen
        title="Emergency Panic Button"
        plain
        onBack={null}
        action={tab === watch && search.button}
        footer={<FooterClose />}
      >
        {search.field}
        <TabBar tabs={tabs} selected={tab} onSelect={select} />
        {tab === panic ? (
          <ScrollView contentContainerStyle={styles.page}>
            <Text role="heading" style={styles.heading}>
              Breakdowns, medical & other emergencies
            </Text>
            {isLow && (
              <>
                {button}
                <Accuracy />
              </>
            )}
            <Text style={styles.how}>How to use the SOS system:</Text>
            {steps.map((step, index) => (
              <View key={step} style={styles.step}>
                <Text style={styles.number}>{index + 1}</Text>
                <Text style={styles.text}>{step}</Text>
              </View>
            ))}
            {!isLow && (
              <>
                <Accuracy />
                {button}
              </>
            )}
            <Text style={styles.small}>Powered by emergency response, 24/7</Text>
            <Button label="ADD MEDICAL INFO" icon={ArrowRight} onPress={() => setModal('medical')} />
            <View style={styles.members}>
              <Text style={styles.small}>Now available to</Text>
              <HeartPulse size={20} color={Colors.ERROR} />
              <Text style={styles.small}>medical aid Members</Text>
            </View>
          </ScrollView>
        ) : (
          <WatchServices search={search.search} />
        )}
        {modal === 'medical' && <RescueFriendModal handleRescueFriendsModal={close} />}
        <SosPremiumUserInfoModal
          showForPremiumUserModal={modal === 'noAccess'}
          handleShowForPremiumUserModal={close}
          textInfo={access?.message ?? ''}
        />
      </Screen>
      <SpinnerOverlay loadingStatus={phase === 'sending'} text="Sending your SOS" />
    </>
  );
}

/** A component of its own, because the location changes with every metre: only this bar rerenders. */
function Accuracy() {
  return (
    <ProgressBar accuracy={accuracyInPercent(useSyncExternalStore(place.subscribe, place.get, place.get))} />
  );
}

const styles = StyleSheet.create({
  // Low enough that a phone with a height of 740 shows all of it.
  page: { alignItems: 'center', gap: 8, padding: 20, paddingTop: 12 },
  heading: { ...CommonStyles.heeboBold, fontSize: 18, textAlign: 'center' },
  how: { ...CommonStyles.heeboMedium, alignSelf: 'flex-start', fontSize: 15 },
  step: { alignSelf: 'stretch', flexDirection: 'row', gap: 12 },
  number: { ...CommonStyles.heeboBold, width: 16, fontSize: 15, lineHeight: 21 },
  text: { flex: 1, fontSize: 15, lineHeight: 21 },
  small: { fontSize: 13, color: Colors.GREY_3 },
  members: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
