import { useState } from 'react';
import type { MerchantDetail } from '../records';
import { ChooseOptionModal } from './ChooseOptionModal';
import { MakePayment } from './MakePayment';
import type { Origin } from './paymentRequest';
import { RedeemVoucher } from './RedeemVoucher';

type Step = 'options' | 'payment' | 'vouchers';

/** The dialogs that follow when a merchant is chosen or scanned. The scene has to render `modals`. */
export function useMerchantFlow(origin: Origin) {
  const [merchant, setMerchant] = useState<MerchantDetail | null>(null);
  const [step, setStep] = useState<Step>('options');

  const choose = (chosen: MerchantDetail) => {
    setMerchant(chosen);
    setStep('options');
  };
  const close = () => setMerchant(null);

  const modals = merchant && (
    <>
      {step === 'options' && (
        <ChooseOptionModal
          merchant={merchant}
          onPay={() => setStep('payment')}
          onRedeem={() => setStep('vouchers')}
          onClose={close}
        />
      )}
      {step === 'payment' && <MakePayment origin={origin} merchant={merchant} onClose={close} />}
      {step === 'vouchers' && <RedeemVoucher merchant={merchant} onClose={close} />}
    </>
  );
  return { choose, modals };
}
