import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '#/components/Button';
import { InfoModal } from '#/components/dialogs/InfoModal';
import { RadioMark } from '#/components/fields/RadioMark';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { Picture } from '#/components/media/Picture';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { AppConfig } from '#/core/platform/config';
import { isOn, sameId } from '#/core/platform/read';
import type { AppCountry } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { getAppAvailableCountry, switchAppCountry } from '../slices/chooseCountry';

/** Switches the user to another market with its own tiles, prices and currency. */
export default function ChooseCountryContainer({ fromSignUp = false }: SceneParams['chooseCountry']) {
  const dispatch = useDispatch();
  const { token, userAccountStatus, navigationInfo } = useApp();
  const markets = useLoad(() => dispatch(getAppAvailableCountry(token)));
  const [selectedCountryId, setSelectedCountryId] = useState(userAccountStatus?.app_country_id ?? 1);
  const [showComingSoonModal, setShowComingSoonModal] = useState(false);
  const isStillHere = useStillHere();

  const [switchCountry, isSwitching] = useSubmit(async () => {
    const app = navigationInfo?.business_id ?? AppConfig.APP_ID;
    const switched = await dispatch(switchAppCountry(app, selectedCountryId, token));
    if (switched.kind !== 'ok' || !isStillHere()) return;
    // A home screen below this scene reloads by itself, through `changes` of `switchAppCountry`.
    if (router.previous() === 'main') router.pop();
    else router.open('main');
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
            disabled={!markets.data?.some(({ id }) => sameId(id, selectedCountryId))}
            busy={isSwitching}
            onPress={switchCountry}
          />
        </Footer>
      }
    >
      <View role="radiogroup" aria-label="Country">
        <Loaded record={markets}>
          {countries =>
            countries.map(country => (
              <CountryRow
                key={country.id}
                country={country}
                isSelected={sameId(country.id, selectedCountryId)}
                onPress={() => choose(country)}
              />
            ))
          }
        </Loaded>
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
  return (
    <ListRow
      role="radio"
      aria-checked={isSelected}
      title={country.name}
      start={<Picture source={country.image_name} subject="profile" round={40} />}
      end={<RadioMark isOn={isSelected} />}
      onPress={onPress}
    />
  );
}
