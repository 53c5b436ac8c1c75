/** A browser fetches a font when a text first uses it, and shows the text at once in its own. */
const fonts: Record<string, string> = {
  'Heebo-Regular': require('@expo-google-fonts/heebo/400Regular/Heebo_400Regular.ttf'),
  'Heebo-Light': require('@expo-google-fonts/heebo/300Light/Heebo_300Light.ttf'),
  'Heebo-Medium': require('@expo-google-fonts/heebo/600SemiBold/Heebo_600SemiBold.ttf'),
  'Heebo-Bold': require('@expo-google-fonts/heebo/700Bold/Heebo_700Bold.ttf'),
  'Dimbo Regular': require('#/assets/fonts/Dimbo-Regular.ttf'),
  'Roboto-Thin': require('@expo-google-fonts/roboto/100Thin/Roboto_100Thin.ttf'),
  'Roboto-Light': require('@expo-google-fonts/roboto/300Light/Roboto_300Light.ttf'),
  'Roboto-Medium': require('@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf'),
  'Roboto-Bold': require('@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf'),
};

const sheet = document.createElement('style');
sheet.textContent = Object.entries(fonts)
  .map(([family, url]) => `@font-face { font-family: "${family}"; src: url("${url}"); font-display: swap; }`)
  .join('\n');
document.head.append(sheet);

export {};
