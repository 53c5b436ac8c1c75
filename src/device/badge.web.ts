/** Shows a number on the icon of an installed web app. Without effect in an ordinary tab. */
export function setBadge(count: number): void {
  navigator.setAppBadge?.(count).catch(() => {});
}
