/** Shows on the icon of an installed page; an ordinary tab has none. */
export function setBadge(count: number): void {
  navigator.setAppBadge?.(count).catch(() => {});
}
