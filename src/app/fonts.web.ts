/**
 * The woff2 fonts contain only Latin letters and are a third as large as the originals on phones. They were
 * made by `pyftsubset Heebo_400Regular.ttf
 * --unicodes=U+0000-024F,U+0259,U+02B0-036F,U+1E00-1EFF,U+2000-22FF,U+25A0-25FF --layout-features='*'
 * --flavor=woff2`. Other scripts are shown in the browser's own font.
 */
const fonts: Record<string, string> = {
  'Heebo-Regular': require('#/assets/fonts/Heebo-Regular.woff2'),
  'Heebo-Light': require('#/assets/fonts/Heebo-Light.woff2'),
  'Heebo-Medium': require('#/assets/fonts/Heebo-Medium.woff2'),
  'Heebo-Bold': require('#/assets/fonts/Heebo-Bold.woff2'),
  'Dimbo Regular': require('#/assets/fonts/Dimbo-Regular.woff2'),
  'Roboto-Thin': require('@expo-google-fonts/roboto/100Thin/Roboto_100Thin.ttf'),
  'Roboto-Light': require('@expo-google-fonts/roboto/300Light/Roboto_300Light.ttf'),
  'Roboto-Medium': require('@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf'),
  'Roboto-Bold': require('@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf'),
};

// `font-display: block` hides a text until its font has loaded, instead of showing it in another one.
const sheet = document.createElement('style');
sheet.textContent = Object.entries(fonts)
  .map(([family, url]) => `@font-face { font-family: "${family}"; src: url("${url}"); font-display: block; }`)
  .join('\n');
document.head.append(sheet);

// Every scene uses these, so load them before the first one renders.
for (const weight of ['Regular', 'Medium', 'Bold']) document.fonts.load(`16px "Heebo-${weight}"`);

export {};
