import { provideScenes, type SceneKey } from '#/core/navigation/scenes';

/** Every scene under its key; each loads when it is first opened. */
export const scenes = {
  splash: () => import('#/features/splash/scenes/SplashContainer'),
  home: () => import('#/features/home/scenes/HomeContainer'),
  InitialScreen: () => import('#/features/home/scenes/InitialScreen'),
  login: () => import('#/features/accounts/scenes/LoginContainer'),
  CMSPages: () => import('#/features/home/scenes/CMSPages'),
  signup: () => import('#/features/accounts/scenes/SignupContainer'),
  RegistrationComplete: () => import('#/features/accounts/scenes/RegistrationComplete'),
  TakeSurvey: () => import('#/features/feed/scenes/TakeSurvey'),
  SubscriptionDetails: () => import('#/features/premium/scenes/SubscriptionDetails'),
  BuyQuerl: () => import('#/features/pay/scenes/BuyQuerl'),
  BuyQuerlWithCards: () => import('#/features/pay/scenes/BuyQuerlWithCards'),
  ForgotPassword: () => import('#/features/accounts/scenes/ForgotPasswordContainer'),
  CompleteProfile: () => import('#/features/accounts/scenes/CompleteProfileContainer'),
  main: () => import('#/features/home/scenes/Main'),
  buyMenu: () => import('#/features/bills/scenes/Buy'),
  querlReward: () => import('#/features/wallet/scenes/QuerlRewardContainer'),
  winMenu: () => import('#/features/wallet/scenes/WinMenuContainer'),
  scanner: () => import('#/features/pay/scenes/ScannerContainer'),
  loyalty: () => import('#/features/wallet/scenes/LoyaltyContainer'),
  vouchers: () => import('#/features/wallet/scenes/VouchersContainer'),
  contacts: () => import('#/features/inbox/scenes/ContactsContainer'),
  inbox: () => import('#/features/inbox/scenes/InboxContainer'),
  chat: () => import('#/features/chat/scenes/ChatContainer'),
  pay: () => import('#/features/pay/scenes/PayContainer'),
  airtimeAndData: () => import('#/features/bills/scenes/AirtimeAndDataContainer'),
  electricity: () => import('#/features/bills/scenes/ElectricityContainer'),
  dstv: () => import('#/features/bills/scenes/DstvContainer'),
  checkout: () => import('#/features/checkout/scenes/CheckoutContainer'),
  water: () => import('#/features/bills/scenes/WaterContainer'),
  web: () => import('#/features/home/scenes/Web'),
  editProfile: () => import('#/features/profile/scenes/EditProfileContainer'),
  healthInsurance: () => import('#/features/premium/scenes/HealthInsurance'),
  paymentMethods: () => import('#/features/pay/scenes/PaymentMethodsContainer'),
  transactionHistory: () => import('#/features/pay/scenes/TransactionHistoryContainer'),
  comparePremium: () => import('#/features/premium/scenes/ComparePremium'),
  premiumSubscription: () => import('#/features/premium/scenes/PremiumSubscriptionContainer'),
  addCreditCard: () => import('#/features/checkout/scenes/AddCreditCardContainer'),
  shop: () => import('#/features/shop/scenes/ShopContainer'),
  shopProduct: () => import('#/features/shop/scenes/ShopProductContainer'),
  quoteBidVelmo: () => import('#/features/enquiries/scenes/QuoteVelmoContainer'),
  selectBusinesses: () => import('#/features/enquiries/scenes/SelectBusinessesContainer'),
  brochures: () => import('#/features/enquiries/scenes/BrochuresContainer'),
  cabVelmo: () => import('#/features/enquiries/scenes/CabVelmoContainer'),
  sos: () => import('#/features/profile/scenes/SosContainer'),
  travelMap: () => import('#/features/directory/scenes/TravelMapContainer'),
  listingDetails: () => import('#/features/directory/scenes/ListingDetailContainer'),
  morePage: () => import('#/features/home/scenes/MoreContainer'),
  createChat: () => import('#/features/inbox/scenes/CreateChatContainer'),
  navigateMenu: () => import('#/features/directory/scenes/NavigateMenuContainer'),
  ecosystemCategory: () => import('#/features/directory/scenes/EcosystemCategory'),
  listing: () => import('#/features/directory/scenes/ListingContainer'),
  myOperator: () => import('#/features/directory/scenes/MyOperatorContainer'),
  operatorWebView: () => import('#/features/directory/scenes/OperatorWebView'),
  myItinerary: () => import('#/features/directory/scenes/MyItineraryContainer'),
  more: () => import('#/features/home/scenes/MorePage'),
  marketPlace: () => import('#/features/marketplace/scenes/MarketPlaceContainer'),
  subscriptions: () => import('#/features/premium/scenes/SubscriptionsContainer'),
  myVouchers: () => import('#/features/wallet/scenes/MyVouchersContainer'),
  walletPage: () => import('#/features/wallet/scenes/WalletPageContainer'),
  listingQuoteAndBid: () => import('#/features/enquiries/scenes/ListingQuoteAndVelmoContainer'),
  editHomeScreen: () => import('#/features/home/scenes/EditHomeScreenContainer'),
  gridListPage: () => import('#/features/home/scenes/GridListPageContainer'),
  careviaHome: () => import('#/features/carevia/scenes/CareviaHomeContainer'),
  careviaProfessionalView: () => import('#/features/carevia/scenes/CareviaProfessionalViewContainer'),
  careviaAppointmentDetails: () => import('#/features/carevia/scenes/CareviaAppointmentDetailsContainer'),
  careviaMedicalHistory: () => import('#/features/carevia/scenes/CareviaMedicalHistoryContainer'),
  consultPaymentContainer: () => import('#/features/carevia/scenes/ConsultPaymentContainer'),
  careviaAppointmentView: () => import('#/features/carevia/scenes/CareviaAppointmentViewContainer'),
  careviaPrescription: () => import('#/features/carevia/scenes/CareviaPrescriptionContainer'),
  careviaAppointmentVideo: () => import('#/features/carevia/scenes/AppointmentVideo'),
  careviaDoctors: () => import('#/features/carevia/scenes/CareviaDoctorsContainer'),
  careviaAppointments: () => import('#/features/carevia/scenes/CareviaAppointmentsContainer'),
  careviaChangeSchedule: () => import('#/features/carevia/scenes/CareviaChangeScheduleContainer'),
  careviaChangeRequestView: () => import('#/features/carevia/scenes/CareviaChangeRequestViewContainer'),
  careviaConsultationNote: () => import('#/features/carevia/scenes/CareviaConsultationNoteContainer'),
  careviaProfile: () => import('#/features/carevia/scenes/CareviaProfileContainer'),
  careviaDoctorInfo: () => import('#/features/carevia/scenes/CareviaDoctorInfoContainer'),
  careviaDoctorSchedule: () => import('#/features/carevia/scenes/CareviaDoctorScheduleContainer'),
  careviaDoctorEarnings: () => import('#/features/carevia/scenes/CareviaDoctorEarningsContainer'),
  chooseCountry: () => import('#/features/accounts/scenes/ChooseCountryContainer'),
  lotto: () => import('#/features/lotto/scenes/LottoContainer'),
  playLotto: () => import('#/features/lotto/scenes/PlayLottoContainer'),
  selectNumbers: () => import('#/features/lotto/scenes/SelectNumbersContainer'),
  gameSummary: () => import('#/features/lotto/scenes/GameSummaryContainer'),
  paymentSecurity: () => import('#/features/checkout/scenes/PaymentSecurityContainer'),
  myidcards: () => import('#/features/pay/scenes/MyIdCards'),
  addnewcards: () => import('#/features/pay/scenes/AddNewCards'),
  CampaignLoyalty: () => import('#/features/wallet/scenes/CampaignLoyalty'),
  CampaignLoyaltyDetail: () => import('#/features/wallet/scenes/CampaignLoyaltyDetail'),
  CampaignLoyaltyHistory: () => import('#/features/wallet/scenes/CampaignLoyaltyHistory'),
  DeleteAccount: () => import('#/features/accounts/scenes/DeleteAccount'),
};

type Table = typeof scenes;

declare module '#/core/navigation/scenes' {
  interface Scenes extends Table {}
}

provideScenes(scenes);

/** Scenes that can't be closed by a swipe. */
export const fixedScenes: readonly SceneKey[] = ['splash', 'home', 'InitialScreen', 'main'];

/**
 * Scenes where a second tap always counts, because it may be the start of the long press that calls for help.
 * In dialogs over them second taps are ignored as usual.
 */
export const urgentScenes: readonly SceneKey[] = ['sos'];
