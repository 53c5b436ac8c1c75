/** Orvan has approved this order and wording, so don't correct the texts. */
export const benefits: { heading: string; details: string }[] = [
  {
    heading: 'Local Travel Gurus ( local specialists )  by your side for all of your Holiday needs',
    details: [
      'Available before, during & after your Holiday',
      'Specialized travel advice, support and personal assistance',
      'Live 1 on1 chat - text, voicenote, fileshare',
      'Activity, Restaurant & Accommodation Bookings @ local rates, ',
      'Premium Service, ( room upgrades , activity discounts , value added services)',
    ].join('\n'),
  },
  {
    heading: 'Medical Gurus on Standby 24/7',
    details: [
      'Available before , during & after your Holiday',
      'Specialized medical advice and assistance',
      'Live 1 on 1 chat - text , voicenote , fileshare',
    ].join('\n'),
  },
  {
    heading: 'SOS trigger Button',
    details: [
      'Medical & Car Breakdown emergencies',
      'Location pinpointing',
      'GEO Location Evacuation or support',
      'Ambulance on Standby / Support',
      'Roadside Assistance',
      'Repatriation',
    ].join('\n'),
  },
  {
    heading: 'Local Travel Guides',
    details: 'Bird, Mammal , Reptile, Area Travel info Guides',
  },
  {
    heading: 'Audio Guides',
    details: 'Bird, Mammal , Reptile, Area Travel info Guides',
  },
  {
    heading: 'Premium Video Explainer Review Guides ( VLOGS )',
    details: [
      'Introduction to Namibia ',
      'Travel Tips , advice Guidance',
      'Windhoek & Central Namibia',
      'Swakopmund & Coastal Namibia',
      'Etosha & Northern Namibia',
      'Sossusvlei & Southern Namibia',
      'Camping Tips & Tricks',
      'Namibia 101',
    ].join('\n'),
  },
  {
    heading: 'Querl$ Rewards ( Earn & Spend Querl$ on anything )',
    details: [
      'Earn Querl$ back on every purchase & payment',
      'Pay with Querl$ for products & services @ any Velmo Merchant',
      'Donate Querl$ to a Namibian charity of choice',
    ].join('\n'),
  },
  {
    heading: 'Premium Local Pricing , deal Negotiating , Value added extras',
    details: ['Local discounted rates - 1-100% off ', 'Free Products , services & upgrades'].join('\n'),
  },
  {
    heading: 'Unlock Premium Grab Vouchers , Loyalty , Travel Tips on Feed',
    details: [
      'Premium only Loyalty ',
      'Premium only Grab Vouchers ',
      'Premium only Content , Tips & advice on Feed',
    ].join('\n'),
  },
];
