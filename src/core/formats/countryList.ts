// Nothing uses this yet.

/** A country's id is its position in this list, so new countries must go to the end. */
const names = `
  Afghanistan, Albania, Algeria, Andorra, Angola, Anguilla, Antigua and Barbuda, Argentina, Armenia, Aruba,
  Australia, Austria, Azerbaijan, Bahamas, Bahrain, Bangladesh, Barbados, Belarus, Belgium, Belize, Benin,
  Bermuda, Bhutan, Bolivia, Bosnia and Herzegovina, Botswana, Brazil, Brunei, Bulgaria, Burkina Faso,
  Burundi, Cambodia, Cameroon, Canada, Cape Verde, Cayman Islands, Central African Republic, Chad, Chile,
  China, Colombia, Comoros, Congo, Congo (Democratic Republic), Costa Rica, Croatia, Cuba, Curaçao, Cyprus,
  Czech Republic, Denmark, Djibouti, Dominica, Dominican Republic, Ecuador, Egypt, El Salvador,
  Equatorial Guinea, Eritrea, Estonia, Eswatini, Ethiopia, Fiji, Finland, France, Gabon, Gambia, Georgia,
  Germany, Ghana, Great Britain, Greece, Grenada, Guatemala, Guinea, Guinea-Bissau, Guyana, Haiti,
  Honduras, Hong Kong, Hungary, Iceland, India, Indonesia, Iran, Iraq, Ireland, Israel, Italy, Ivory Coast,
  Jamaica, Japan, Jordan, Kazakhstan, Kenya, Korea (North), Korea (South), Kosovo, Kuwait, Kyrgyzstan,
  Laos, Latvia, Lebanon, Lesotho, Liberia, Libya, Liechtenstein, Lithuania, Luxembourg, Madagascar, Malawi,
  Malaysia, Maldives, Mali, Malta, Mauritania, Mauritius, Mayotte, Mexico, Moldova, Monaco, Mongolia,
  Montenegro, Montserrat, Morocco, Mozambique, Myanmar, Namibia, Nepal, New Zealand, Nicaragua, Niger,
  Nigeria, North Macedonia, Norway, Oman, Pacific Islands, Pakistan, Palestine, Panama, Papua New Guinea,
  Paraguay, Peru, Philippines, Poland, Portugal, Qatar, Republic of South Sudan, Romania, Russia, Rwanda,
  Saint Kitts and Nevis, Saint Lucia, Saint Vincent and the Grenadines, Samoa, San Marino,
  Sao Tome and Principe, Saudi Arabia, Senegal, Serbia, Seychelles, Sierra Leone, Singapore, Slovakia,
  Slovenia, Somalia, South Africa, Spain, Sri Lanka, Sudan, Suriname, Sweden, Switzerland, Syria, Taiwan,
  Tajikistan, Tanzania, Thailand, Netherlands, Timor Leste, Togo, Tonga, Trinidad and Tobago, Tunisia,
  Turkey, Turkmenistan, Uganda, Ukraine, United Arab Emirates, United States of America (USA), Uruguay,
  Uzbekistan, Vanuatu, Vatican City, Venezuela, Vietnam, Yemen, Zambia, Zimbabwe
`;

/** The world's countries, and groups of small ones, for a pick list. */
export const countryList = names
  .trim()
  .split(/,\s+/)
  .map((value, index) => ({ id: index + 1, value }));
