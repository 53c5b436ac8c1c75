import { useState } from 'react';
import { Button } from '#/components/Button';
import { useApp } from '#/core/user/appContext';
import { CustomHomeIntroModal } from '#/features/home/CustomHomeIntroModal';
import { Phone, Row, type Samples } from './Phone';

function Introduction() {
  const { business } = useApp();
  const [isShown, setShown] = useState(true);
  return (
    <>
      <Row>
        <Button label="INTRODUCTION" kind="outline" small onPress={() => setShown(true)} />
      </Row>
      <CustomHomeIntroModal
        showCustomHomeIntroModal={isShown}
        setShowCustomHomeIntroModal={setShown}
        business={business}
      />
    </>
  );
}

export default {
  'The choice of the home screen': (
    <Phone>
      <Introduction />
    </Phone>
  ),
} satisfies Samples;
