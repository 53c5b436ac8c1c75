import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { Button } from '#/components/Button';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { Picture } from '#/components/media/Picture';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useApp } from '#/core/appContext';
import { AppConfig } from '#/core/config';
import { isOn, sameId } from '#/core/read';
import type { AppCountry } from '#/core/records';
import { router, type SceneParams } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { reloadAccount } from '../account';
import { getAppAvailableCountry, switchAppCountry } from '../slices/chooseCountry';

/** Moves the user to another market: its tiles, its prices, its currency. */
export default function ChooseCountryContainer({
  reloadScreen,
  fromSignUp = false,
}: SceneParams['chooseCountry']) {
  const dispatch = useDispatch();
  const { token, userAccountStatus, navigationInfo } = useApp();
  const { appAvailableCountry, isGetAppAvailableCountryLoading } = useSlice('chooseCountry');
  const [selectedCountryId, setSelectedCountryId] = useState(userAccountStatus?.app_country_id ?? 1);
  const [showComingSoonModal, setShowComingSoonModal] = useState(false);
  const isStillHere = useStillHere();

  const load = useCallback(() => {
    dispatch(getAppAvailableCountry(token));
  }, [dispatch, token]);
  useEffect(load, [load]);

  const [switchCountry, isSwitching] = useSubmit(async () => {
    const app = navigationInfo?.business_id ?? AppConfig.APP_ID;
    const switched = await dispatch(switchAppCountry(app, selectedCountryId, token));
    if (switched.kind !== 'ok') return;
    // The account holds the market's currency.
    if (!(await dispatch(reloadAccount(token)))) return;
    if (!reloadScreen) return router.open('main');
    reloadScreen();
    if (isStillHere()) router.pop();
  });

  const choose = ({ id, selectable }: AppCountry) => {
    if (isOn(selectable)) setSelectedCountryId(id);
    else setShowComingSoonModal(true);
  };

  return (
    <Screen
      title="Choose a country"
      plain
      onBack={fromSignUp ? null : undefined}
      scrolls
      isBusy={isSwitching}
      footer={
        <Footer>
          <Button
            label={fromSignUp ? 'DONE' : 'SWITCH'}
            kind="primary"
            disabled={!appAvailableCountry?.some(({ id }) => sameId(id, selectedCountryId))}
            busy={isSwitching}
            onPress={switchCountry}
          />
        </Footer>
      }
    >
      <View role="radiogroup" aria-label="Country">
        {isGetAppAvailableCountryLoading && <Loader />}
        {appAvailableCountry?.map(country => (
          <CountryRow
            key={country.id}
            country={country}
            isSelected={sameId(country.id, selectedCountryId)}
            onPress={() => choose(country)}
          />
        ))}
        {!appAvailableCountry && !isGetAppAvailableCountryLoading && <TryAgain onPress={load} />}
      </View>
      <InfoModal
        showModal={showComingSoonModal}
        handleModal={setShowComingSoonModal}
        textHeader="Choose a country"
        textInfo="Coming soon!"
      />
    </Screen>
  );
}

interface RowProps {
  country: AppCountry;
  isSelected: boolean;
  onPress: () => void;
}

function CountryRow({ country, isSelected, onPress }: RowProps) {
  const Mark = isSelected ? CircleCheck : Circle;
  return (
    <ListRow
      role="radio"
      aria-checked={isSelected}
      title={country.name}
      start={<Picture source={country.image_name} round={40} />}
      end={<Mark size={24} color={isSelected ? Colors.PRIMARY_COLOR : Colors.GREY_2} />}
      onPress={onPress}
    />
  );
}
