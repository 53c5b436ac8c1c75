import { AccountScreen, type Supplier } from '../kit/AccountScreen';
import type { DstvAccount } from '../records';
import { getDstvAccount, getDstvHistory } from '../slices/dstv';
import { TvProducts } from '../tv/TvProducts';

const supplier: Supplier<DstvAccount> = {
  title: 'DStv',
  label: 'Enter Smartcard/Account number',
  placeholder: 'Customer number',
  getAccount: getDstvAccount,
  getHistory: getDstvHistory,
  keepsNumber: true,
};

export default function DstvContainer() {
  return <AccountScreen supplier={supplier}>{found => <TvProducts {...found} />}</AccountScreen>;
}
