import dayjs from 'dayjs';
import {
  describeBooking,
  describeConsultant,
  seedTelehealth,
} from '../local-platform/features/carevia/state';
import { businessOf, type Listed, listedOf } from '../local-platform/features/directory/businesses';
import { surveys } from '../local-platform/features/feed/surveys';
import { tileId } from '../local-platform/features/home/homeContent';
import { startLotteries } from '../local-platform/features/lotto/lotteries';
import { seedMerchants } from '../local-platform/features/pay/merchants';
import type { SceneParams } from '../src/core/navigation/router';
import type { SceneKey } from '../src/core/navigation/scenes';
import { readAppointment, readDoctor } from '../src/features/carevia/readRecords';
import type { FeedSurvey } from '../src/features/feed/records';
import type { Lottery, LottoReservation } from '../src/features/lotto/records';

/** The scenes that need parameters. */
type SceneWithParams = {
  [Key in keyof SceneParams]: Partial<SceneParams[Key]> extends SceneParams[Key] ? never : Key;
}[keyof SceneParams];

const page = { title: 'Terms', url: 'http://127.0.0.1/terms' };
const [bakery] = listedOf({ merchants: seedMerchants() });
const business = { listingDetail: businessOf(bakery as Listed, new Set()) };
const lotto = startLotteries()[1] as Lottery;
const ticket: LottoReservation = {
  ticket_id: 1,
  selection: {
    lotto_name: lotto.lottery_name,
    lotto_plus_one: true,
    lotto_plus_two: false,
    lines: [{ balls: [3, 14, 27, 9, 30], powerballs: [9] }],
  },
  draw_date: '2026-03-01',
  line_count: 1,
  line_cost: '10.00',
  total_cost: '10.00',
  reference: 'LM700001',
  terms: page.url,
};

const telehealth = seedTelehealth();
const [doctor] = telehealth.consultants.map(consultant => readDoctor(describeConsultant(consultant)));
const [appointment] = telehealth.bookings.map(booking =>
  readAppointment(describeBooking(telehealth, booking)),
);
if (!doctor || !appointment) throw new Error('Telehealth has no seeds');
// On Monday of next week the afternoon is still free.
const slot = { doctor, date: dayjs().day(8).format('YYYY-MM-DD'), time: '14:00' };
const booking = { ...slot, patientName: 'Selma Nangolo', comment: '' };
const changeRequest = {
  ...doctor,
  ...appointment,
  requested_date: slot.date,
  requested_time: slot.time,
  reason: 'I am travelling',
  designation: doctor.designation,
};

/** Parameters for scenes that can't be opened without any, or would be empty. */
export const sceneSamples: { [Key in SceneKey]?: object } = {
  web: page,
  CMSPages: page,
  gridListPage: { selectedNavigation: { id: tileId('Town guide'), name: 'Town guide', type: 'GRID-PAGE' } },
  chat: { channelInboxId: 801, userId: 101 },
  checkout: { title: 'Shop', productType: 'ecommerce', cartId: 1, cart: [] },
  shopProduct: { selectedBusinessId: 3011 },
  CampaignLoyaltyDetail: { tieredLoyaltyId: 1 },
  CampaignLoyaltyHistory: { tieredLoyaltyId: 1 },
  playLotto: { lotto },
  selectNumbers: { lotto, gameIndex: 0 },
  gameSummary: { ticket },
  marketPlace: { selectedMarketplaceType: 3 },
  TakeSurvey: { data: surveys[1] as FeedSurvey },
  ecosystemCategory: { ecosystemId: 1000 },
  listing: { ecosystemId: 1100 },
  listingDetails: business,
  listingQuoteAndBid: business,
  selectBusinesses: { selectedBusinesses: [], location_id: [], listing_cats: [], tags: [] },
  careviaHome: { user_type: 'patient' },
  careviaDoctorInfo: { userId: doctor.doctor_user_id },
  careviaProfessionalView: { doctor },
  careviaAppointmentDetails: slot,
  careviaMedicalHistory: booking,
  consultPaymentContainer: booking,
  careviaAppointmentView: { appointment, userType: 'patient' },
  careviaAppointmentVideo: { token: 'token', room_name: appointment.room_name },
  careviaChangeSchedule: { appointment },
  careviaChangeRequestView: { changeRequest },
  careviaConsultationNote: { appointment },
  careviaPrescription: { appointment: { ...appointment, prescription: [] }, userType: 'patient' },
  operatorWebView: { selectedOperator: { id: 1, business_name: 'Kalahari Tours', url: page.url } },
} satisfies Pick<SceneParams, SceneWithParams> & Partial<SceneParams>;
