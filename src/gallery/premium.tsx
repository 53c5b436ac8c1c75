import { useState } from 'react';
import { Button } from '#/components/Button';
import { GoPremiumUpgrade } from '#/components/premium/GoPremiumUpgrade';
import { UpgradePremiumComponent } from '#/components/premium/UpgradePremiumComponent';
import { useApp } from '#/core/user/appContext';
import HealthInsurance from '#/features/premium/scenes/HealthInsurance';
import SubscriptionDetails from '#/features/premium/scenes/SubscriptionDetails';
import { PremiumMembership } from '#/features/premium/widgets';
import { Column, Phone, Row, type Samples } from './Phone';

function Promotion() {
  const { business } = useApp();
  const [isShown, setShown] = useState(false);
  return (
    <>
      <Column>
        <UpgradePremiumComponent
          titleText="Want to list for free?"
          descriptionText="Become a premium member."
          setShowGoPremiumModal={setShown}
        />
        <UpgradePremiumComponent
          titleText="You reached the three classifieds that you can list for free this month"
          descriptionText="Become a premium member and list as many as you want, every month, in both countries."
          setShowGoPremiumModal={setShown}
        />
        <UpgradePremiumComponent setShowGoPremiumModal={setShown} />
      </Column>
      <GoPremiumUpgrade business={business} showGoPremium={isShown} handleShowGoPremium={setShown} />
    </>
  );
}

function PackagePicker() {
  const [isShown, setShown] = useState(false);
  return (
    <>
      <Row>
        <Button label="PACKAGES" kind="outline" small onPress={() => setShown(true)} />
      </Row>
      <PremiumMembership showPremiumSubscriptionModal={isShown} setShowPremiumSubscriptionModal={setShown} />
    </>
  );
}

export default {
  Promotion: (
    <Phone>
      <Promotion />
    </Phone>
  ),
  'The premium packages, once signed in': (
    <Phone>
      <PackagePicker />
    </Phone>
  ),
  'A subscription that the user holds, once signed in': (
    <Phone>
      <SubscriptionDetails data={{ id: 1 }} />
    </Phone>
  ),
  'Health insurance': (
    <Phone>
      <HealthInsurance />
    </Phone>
  ),
} satisfies Samples;
