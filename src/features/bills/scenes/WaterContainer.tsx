import { PrepaidMeter } from '../meters/PrepaidMeter';
import { getWaterAccount, getWaterHistory, getWaterPaymentInfo } from '../slices/water';

export default function WaterContainer() {
  return (
    <PrepaidMeter
      title="Water"
      getAccount={getWaterAccount}
      getHistory={getWaterHistory}
      getPaymentInfo={getWaterPaymentInfo}
    />
  );
}
