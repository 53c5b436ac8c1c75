import { PrepaidMeter } from '../meters/PrepaidMeter';
import {
  getElectricityAccount,
  getElectricityHistory,
  getElectricityPaymentInfo,
} from '../slices/electricity';

export default function ElectricityContainer() {
  return (
    <PrepaidMeter
      title="Electricity"
      getAccount={getElectricityAccount}
      getHistory={getElectricityHistory}
      getPaymentInfo={getElectricityPaymentInfo}
    />
  );
}
