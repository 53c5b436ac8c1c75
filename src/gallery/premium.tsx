import { useState } from 'react';
import { GoPremiumUpgrade } from '#/components/premium/GoPremiumUpgrade';
import { UpgradePremiumComponent } from '#/components/premium/UpgradePremiumComponent';
import { useApp } from '#/core/appContext';
import { Column, Phone, type Samples } from './Phone';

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

export default {
  Promotion: (
    <Phone>
      <Promotion />
    </Phone>
  ),
} satisfies Samples;
