import { ChooseCountryReducer } from '#/features/accounts/slices/chooseCountry';
import { LoginReducer } from '#/features/accounts/slices/login';
import { SignupReducer } from '#/features/accounts/slices/signup';
import { AirtimeAndDataReducer } from '#/features/bills/slices/airtimeAndData';
import { DstvReducer } from '#/features/bills/slices/dstv';
import { ElectricityReducer } from '#/features/bills/slices/electricity';
import { WaterReducer } from '#/features/bills/slices/water';
import { CareviaReducer } from '#/features/carevia/slices/carevia';
import { ChatReducer } from '#/features/chat/slices/chat';
import { AddCreditCardReducer } from '#/features/checkout/slices/addCreditCard';
import { CheckoutReducer } from '#/features/checkout/slices/checkout';
import { MyLoyaltyCardReducer } from '#/features/checkout/slices/myLoyaltyCard';
import { PaymentMethodsReducer } from '#/features/checkout/slices/paymentMethods';
import { PaymentSecurityReducer } from '#/features/checkout/slices/paymentSecurity';
import { ListingReducer } from '#/features/directory/slices/listing';
import { ListingDetailsReducer } from '#/features/directory/slices/listingDetails';
import { MyItineraryReducer } from '#/features/directory/slices/myItinerary';
import { MyOperatorReducer } from '#/features/directory/slices/myOperator';
import { NavigateMenuReducer } from '#/features/directory/slices/navigateMenu';
import { TravelMapReducer } from '#/features/directory/slices/travelMap';
import { BrochuresReducer } from '#/features/enquiries/slices/brochures';
import { CabVelmoReducer } from '#/features/enquiries/slices/cabVelmo';
import { ListingQuoteAndBidReducer } from '#/features/enquiries/slices/listingQuoteAndBid';
import { QuoteBidVelmoReducer } from '#/features/enquiries/slices/quoteBidVelmo';
import { SelectBusinessesReducer } from '#/features/enquiries/slices/selectBusinesses';
import { FeedReducer } from '#/features/feed/slices/feed';
import { EditHomeScreenReducer } from '#/features/home/slices/editHomeScreen';
import { FooterMenuReducer } from '#/features/home/slices/footerMenu';
import { GridListPageReducer } from '#/features/home/slices/gridListPage';
import { HomeReducer } from '#/features/home/slices/home';
import { MenuReducer } from '#/features/home/slices/menu';
import { MoreReducer } from '#/features/home/slices/morePage';
import { ContactsReducer } from '#/features/inbox/slices/contacts';
import { CreateChatReducer } from '#/features/inbox/slices/createChat';
import { InboxReducer } from '#/features/inbox/slices/inbox';
import { LottoReducer } from '#/features/lotto/slices/lotto';
import { MarketPlaceReducer } from '#/features/marketplace/slices/marketPlace';
import { PayReducer } from '#/features/pay/slices/pay';
import { ScannerReducer } from '#/features/pay/slices/scanner';
import { TransactionHistoryReducer } from '#/features/pay/slices/transactionHistory';
import { WalletPageReducer } from '#/features/pay/slices/walletPage';
import { PremiumSubscriptionReducer } from '#/features/premium/slices/premiumSubscription';
import { SubscriptionsReducer } from '#/features/premium/slices/subscriptions';
import { EditProfileReducer } from '#/features/profile/slices/editProfile';
import { SosReducer } from '#/features/profile/slices/sos';
import { ShopReducer } from '#/features/shop/slices/shop';
import { ShopProductReducer } from '#/features/shop/slices/shopProduct';
import { SplashReducer } from '#/features/splash/slices/splash';
import { LoyaltyReducer } from '#/features/wallet/slices/loyalty';
import { MineLoyaltyReducer } from '#/features/wallet/slices/mineLoyalty';
import { MyVouchersReducer } from '#/features/wallet/slices/myVouchers';
import { QuerlRewardReducer } from '#/features/wallet/slices/querlReward';
import { VouchersReducer } from '#/features/wallet/slices/vouchers';
import { WinMenuReducer } from '#/features/wallet/slices/winMenu';

/** The slices that scenes and requests read. */
export const slices = {
  home: HomeReducer,
  signup: SignupReducer,
  footerMenu: FooterMenuReducer,
  menu: MenuReducer,
  checkout: CheckoutReducer,
  paymentMethods: PaymentMethodsReducer,
  shop: ShopReducer,
  listing: ListingReducer,
  editHomeScreen: EditHomeScreenReducer,
  carevia: CareviaReducer,
  lotto: LottoReducer,
};

/** Nothing here reads these. They stay because the page that loads the application may know them, see `Root.tsx`. */
export const unreadSlices = {
  splash: SplashReducer,
  login: LoginReducer,
  querlReward: QuerlRewardReducer,
  winMenu: WinMenuReducer,
  scanner: ScannerReducer,
  loyalty: LoyaltyReducer,
  airtimeAndData: AirtimeAndDataReducer,
  electricity: ElectricityReducer,
  dstv: DstvReducer,
  water: WaterReducer,
  vouchers: VouchersReducer,
  contacts: ContactsReducer,
  inbox: InboxReducer,
  chat: ChatReducer,
  pay: PayReducer,
  editProfile: EditProfileReducer,
  transactionHistory: TransactionHistoryReducer,
  premiumSubscription: PremiumSubscriptionReducer,
  addCreditCard: AddCreditCardReducer,
  myLoyaltyCard: MyLoyaltyCardReducer,
  shopProduct: ShopProductReducer,
  quoteBidVelmo: QuoteBidVelmoReducer,
  selectBusinesses: SelectBusinessesReducer,
  brochures: BrochuresReducer,
  cabVelmo: CabVelmoReducer,
  sos: SosReducer,
  travelMap: TravelMapReducer,
  listingDetails: ListingDetailsReducer,
  feed: FeedReducer,
  morePage: MoreReducer,
  createChat: CreateChatReducer,
  navigateMenu: NavigateMenuReducer,
  myOperator: MyOperatorReducer,
  myItinerary: MyItineraryReducer,
  marketPlace: MarketPlaceReducer,
  subscriptions: SubscriptionsReducer,
  myVouchers: MyVouchersReducer,
  walletPage: WalletPageReducer,
  listingQuoteAndBid: ListingQuoteAndBidReducer,
  gridListPage: GridListPageReducer,
  mineLoyalty: MineLoyaltyReducer,
  chooseCountry: ChooseCountryReducer,
  paymentSecurity: PaymentSecurityReducer,
};

type Table = typeof slices;

declare module '#/core/data/store' {
  interface Slices extends Table {}
}
