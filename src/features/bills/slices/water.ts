import { meters } from './electricity';
import { defineSupplier } from './supplier';

export const {
  getAccount: getWaterAccount,
  getHistory: getWaterHistory,
  getPaymentInfo: getWaterPaymentInfo,
  reducer: WaterReducer,
} = defineSupplier({
  type: 'WATER',
  ...meters,
  fields: {
    account: ['isWaterAccountLoading', 'waterAccountList', 'getWaterAccountError'],
    history: ['isGetWaterHistoryLoading', 'waterHistory', 'getWaterHistoryError'],
    payment: ['isGetWaterPaymentInfoLoading', 'waterPaymentInfo', 'waterPaymentInfoError'],
  },
});
